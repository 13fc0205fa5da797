#include "engine/draw/SkinnedMeshRenderer.h"

#include "engine/draw/DrawList.h"
#include "engine/draw/Mesh.h"
#include "engine/objects/Transform.h"

namespace engine {

COMPONENT(SkinnedMeshRenderer, BASE(MeshRenderer), FIELD_AS(m_Bones, "Bones"), FIELD_AS(m_RootBone, "RootBone"));

std::vector<Matrix4> SkinnedMeshRenderer::Places() const {
    std::vector<Matrix4> places;
    const std::vector<Matrix4>& toBones = GetMesh()->Skin().ToBones;
    for (size_t i = 0; i < toBones.size(); ++i) {
        const Transform* bone = static_cast<int>(i) < m_Bones.Count() ? m_Bones[i].Get() : nullptr;
        places.push_back(bone ? bone->LocalToWorld() * toBones[i] : GetTransform()->LocalToWorld());
    }
    return places;
}

Bounds SkinnedMeshRenderer::GetBounds() const {
    if (!GetMesh() || GetMesh()->Skin().Holds.empty()) return MeshRenderer::GetBounds();
    // A vertex lies between the places to which its bones would bring it.
    const std::vector<Matrix4> places = Places();
    Bounds all = GetMesh()->GetBounds().Placed(places[0]);
    for (const Matrix4& place : places) all.Include(GetMesh()->GetBounds().Placed(place));
    return all;
}

void SkinnedMeshRenderer::Draw(DrawList& list) {
    if (!GetMesh() || GetMesh()->Skin().Holds.empty()) return MeshRenderer::Draw(list);
    const std::vector<Matrix4> places = Places();
    m_Bent.Vertices = GetMesh()->Vertices();
    m_Bent.Triangles = GetMesh()->Triangles();
    for (size_t i = 0; i < m_Bent.Vertices.size(); ++i) {
        Vertex& vertex = m_Bent.Vertices[i];
        const MeshSkin::Hold& hold = GetMesh()->Skin().Holds[i];
        const Vector3 from = vertex.Position, normal(vertex.Normal[0], vertex.Normal[1], vertex.Normal[2]);
        Vector3 to, turned;
        for (size_t b = 0; b < hold.Bones.size(); ++b) {
            if (hold.Shares[b] == 0) continue;
            const Matrix4& place = places[hold.Bones[b]];
            to += place.Point(from) * hold.Shares[b];
            turned += place.Direction(normal) * hold.Shares[b];
        }
        vertex.Position = to;
        vertex.SetNormal(turned);
    }
    m_Bent.MarkChanged();
    list.SetPlace(Matrix4::Identity);
    DrawParts(list, m_Bent, GetBounds());
}

} // namespace engine
