#pragma once

#include "engine/draw/MeshRenderer.h"

namespace engine {

// Shows a mesh that bends with its bones. Content need not name them: of a mesh that brings its bones along, each
// becomes an object below the renderer. A child that has the name of a bone is taken for it, with what it holds. Meshes
// on objects below such a body, as clothes are, bend with its bones of the same names. Bones may as well belong to
// another object:
//     helm->SetRootBone(hip);
//     helm->SetBones(bonesOfTheAvatar);
class SkinnedMeshRenderer : public MeshRenderer {
public:
    // In the order of the mesh. What hangs on a missing one moves with the renderer's own object.
    const List<Ref<Transform>>& Bones() const { return m_Bones; }
    void SetBones(List<Ref<Transform>> bones) { m_Bones = std::move(bones); }
    // The one that carries the others, by which the same skeleton is found elsewhere.
    Ref<Transform> RootBone() const { return m_RootBone; }
    void SetRootBone(Ref<Transform> bone) { m_RootBone = bone; }

    // Finds or makes its bones, unless it has some.
    void FitBones();

    void OnAwake() override { FitBones(); }
    Bounds GetBounds() const override;
    void Draw(DrawList& list) override;

private:
    // From the mesh into the world, for each bone, until it is asked for again.
    const std::vector<Matrix4>& Places() const;
    void MakeBones();

    List<Ref<Transform>> m_Bones = List<Ref<Transform>>::Empty();
    Ref<Transform> m_RootBone;
    mutable std::vector<Matrix4> m_Places;

    DESCRIBED(SkinnedMeshRenderer);
};

} // namespace engine
