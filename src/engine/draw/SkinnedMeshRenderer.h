#pragma once

#include "engine/draw/Geometry.h"
#include "engine/draw/MeshRenderer.h"

namespace engine {

// Shows a mesh that bends with its bones, which may belong to another object:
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

    Bounds GetBounds() const override;
    void Draw(DrawList& list) override;

private:
    // From the mesh into the world, for each bone.
    std::vector<Matrix4> Places() const;

    List<Ref<Transform>> m_Bones = List<Ref<Transform>>::Empty();
    Ref<Transform> m_RootBone;
    Geometry m_Bent; // in the world

    DESCRIBED(SkinnedMeshRenderer);
};

} // namespace engine
