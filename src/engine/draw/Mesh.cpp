#include "engine/draw/Mesh.h"

#include "engine/values/Error.h"

namespace engine {

void Mesh::SetVertices(std::vector<Vertex> vertices) {
    if (vertices.size() != m_Geometry.Vertices.size()) {
        m_Parts.clear();
        m_Geometry.Triangles.clear();
        m_Skin = {};
    }
    m_Geometry.Vertices = std::move(vertices);
    m_Geometry.MarkChanged();
    m_Bounds = {};
    if (Vertices().empty()) return;
    Vector3 min = Vertices()[0].Position, max = min;
    for (const Vertex& vertex : Vertices()) {
        const Vector3& at = vertex.Position;
        min = {std::min(min.x, at.x), std::min(min.y, at.y), std::min(min.z, at.z)};
        max = {std::max(max.x, at.x), std::max(max.y, at.y), std::max(max.z, at.z)};
    }
    m_Bounds = Bounds::Between(min, max);
}

void Mesh::AddPart(const std::vector<uint32_t>& triangles) {
    if (triangles.size() % 3 != 0) ThrowError(ErrorKind::Argument, "a mesh has a triangle without three corners");
    for (const uint32_t index : triangles)
        if (index >= Vertices().size())
            ThrowError(ErrorKind::Index, "a mesh has no vertex " + std::to_string(index) + ", but " +
                                             std::to_string(Vertices().size()) + " of them");
    std::vector<uint32_t>& all = m_Geometry.Triangles;
    m_Parts.push_back({static_cast<uint32_t>(all.size()), static_cast<uint32_t>(triangles.size())});
    all.insert(all.end(), triangles.begin(), triangles.end());
    m_Geometry.MarkChanged();
}

void Mesh::ComputeNormals() {
    std::vector<Vertex>& vertices = m_Geometry.Vertices;
    std::vector<Vector3> sums(vertices.size());
    for (size_t i = 0; i < Triangles().size(); i += 3) {
        const uint32_t* corner = &Triangles()[i];
        const Vector3 first = vertices[corner[0]].Position;
        // Its length is the triangle's size, so large ones count for more.
        const Vector3 normal = Cross(vertices[corner[1]].Position - first, vertices[corner[2]].Position - first);
        for (int c = 0; c < 3; ++c) sums[corner[c]] += normal;
    }
    for (size_t i = 0; i < vertices.size(); ++i) vertices[i].SetNormal(sums[i]);
    m_Geometry.MarkChanged();
}

void Mesh::SetSkin(MeshSkin skin) {
    if (skin.Holds.size() != Vertices().size())
        ThrowError(ErrorKind::Argument, "a mesh with " + std::to_string(Vertices().size()) +
                                            " vertices has bones for " + std::to_string(skin.Holds.size()));
    for (const MeshSkin::Hold& hold : skin.Holds)
        for (const uint16_t bone : hold.Bones)
            if (bone >= skin.ToBones.size()) ThrowError(ErrorKind::Index, "a mesh has no bone " + std::to_string(bone));
    m_Skin = std::move(skin);
}

} // namespace engine
