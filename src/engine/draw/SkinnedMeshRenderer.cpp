/*
 * Finds or makes the objects that act as bones and draws the mesh with one matrix for each. On
 * waking, FitBones borrows them by name from the nearest skinned renderer above, or has MakeBones
 * build the skeleton. Places then combines them with the mesh's own matrices, for both the bounds
 * and the drawing. A mesh without skin data is handled by the base class.
 */
#include "engine/draw/SkinnedMeshRenderer.h"

#include "engine/draw/DrawList.h"
#include "engine/draw/Mesh.h"
#include "engine/objects/Transform.h"

namespace engine {

COMPONENT(SkinnedMeshRenderer, BASE(MeshRenderer), FIELD_AS(m_Bones, "Bones"), FIELD_AS(m_RootBone, "RootBone"));

void SkinnedMeshRenderer::FitBones() {
    if (!m_Bones.IsEmpty() || !GetMesh() || GetMesh()->Skin().Bones.empty()) return;
    Ref<SkinnedMeshRenderer> wearer;
    for (Ref<Transform> above = GetTransform()->Parent(); above && !wearer; above = above->Parent())
        wearer = above->GetComponent<SkinnedMeshRenderer>();
    if (!wearer) return MakeBones();
    // The wearer may not have woken yet; if it already has bones, this does nothing.
    wearer->FitBones();
    const std::vector<MeshSkin::Bone>& own = GetMesh()->Skin().Bones;
    m_Bones = List<Ref<Transform>>::OfSize(own.size());
    // A bone that the wearer lacks stays empty, and its vertices follow this renderer.
    for (size_t i = 0; i < own.size(); ++i)
        for (const Ref<Transform>& bone : wearer->m_Bones)
            if (bone && bone->Name() == own[i].Name) m_Bones[static_cast<int>(i)] = bone;
    m_RootBone = wearer->m_RootBone;
}

void SkinnedMeshRenderer::MakeBones() {
    m_Bones = List<Ref<Transform>>::Empty();
    for (const MeshSkin::Bone& bone : GetMesh()->Skin().Bones) {
        // Parents are indices into the bones made so far, so the mesh must list each parent before
        // its children.
        const Ref<Transform> parent = bone.Parent >= 0 ? m_Bones[bone.Parent] : GetTransform();
        Ref<Transform> made = GetTransform()->Find(bone.Name.View());
        if (made) made->SetParent(parent, false);
        else made = SceneObject::Create(bone.Name, parent)->GetTransform();
        made->GetSceneObject()->SetLayer(GetSceneObject()->Layer());
        made->SetLocalPosition(bone.Position);
        made->SetLocalRotation(bone.Rotation);
        made->SetLocalScale(bone.Scale);
        m_Bones.Add(made);
    }
    m_RootBone = m_Bones[0];
}

const std::vector<Matrix4>& SkinnedMeshRenderer::Places() const {
    m_Places.clear();
    const std::vector<Matrix4>& toBones = GetMesh()->Skin().ToBones;
    for (size_t i = 0; i < toBones.size(); ++i) {
        // The list may be shorter than the mesh's, since SetBones takes any.
        const Transform* bone = static_cast<int>(i) < m_Bones.Count() ? m_Bones[i].Get() : nullptr;
        m_Places.push_back(bone ? bone->LocalToWorld() * toBones[i] : GetTransform()->LocalToWorld());
    }
    return m_Places;
}

Bounds SkinnedMeshRenderer::GetBounds() const {
    if (!GetMesh() || GetMesh()->Skin().Holds.empty()) return MeshRenderer::GetBounds();
    // The position of a vertex is interpolated between those that its bones would give it.
    const std::vector<Matrix4>& places = Places();
    const auto& boxes = GetMesh()->Skin().Boxes;
    Bounds all;
    bool isBegun = false;
    for (size_t i = 0; i < places.size(); ++i) {
        // Skipped bones must not begin the union either, or it would include a box that isn't
        // there.
        if (!boxes[i].HasValue()) continue;
        const Bounds box = boxes[i].Value().Placed(places[i]);
        if (std::exchange(isBegun, true)) all.Include(box);
        else all = box;
    }
    return all;
}

void SkinnedMeshRenderer::Draw(DrawList& list) {
    if (!GetMesh() || GetMesh()->Skin().Holds.empty()) return MeshRenderer::Draw(list);
    // The bone matrices already lead to the world, so a place of its own would move the mesh
    // twice.
    list.SetPlace(Matrix4::Identity);
    const Bounds bounds = GetBounds(); // also computes the matrices
    DrawParts(list, bounds, m_Places);
}

} // namespace engine
