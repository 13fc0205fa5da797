#pragma once

#include "engine/draw/MeshRenderer.h"

namespace engine {

// Shows a mesh that is deformed by bones. If the mesh contains its skeleton, the bones needn't be listed: each becomes
// an object below the renderer, unless there is a child with its name, which is used instead. Meshes on objects below
// such a model, such as clothes, use its bones with the same names. The bones may also belong to another object:
//     helm->SetRootBone(hip);
//     helm->SetBones(bonesOfTheAvatar);
class SkinnedMeshRenderer : public MeshRenderer {
public:
    // In the order of the mesh. Vertices of a missing bone move with the renderer's object.
    const List<Ref<Transform>>& Bones() const { return m_Bones; }
    void SetBones(List<Ref<Transform>> bones) { m_Bones = std::move(bones); }
    // The bone that contains the others. It identifies the same skeleton elsewhere.
    Ref<Transform> RootBone() const { return m_RootBone; }
    void SetRootBone(Ref<Transform> bone) { m_RootBone = bone; }

    // Finds or creates the bones, unless they are set.
    void FitBones();

    void OnAwake() override { FitBones(); }
    Bounds GetBounds() const override;
    void Draw(DrawList& list) override;

private:
    // The matrix from the mesh to the world for each bone. Valid until the next call.
    const std::vector<Matrix4>& Places() const;
    void MakeBones();

    List<Ref<Transform>> m_Bones = List<Ref<Transform>>::Empty();
    Ref<Transform> m_RootBone;
    mutable std::vector<Matrix4> m_Places;

    DESCRIBED(SkinnedMeshRenderer);
};

} // namespace engine
