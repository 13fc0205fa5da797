/*
 * Holds the triangles of a model, their division into parts and the optional skin, and keeps the
 * data derived from them up to date. Vertices come first, because AddPart and SetSkin check their
 * input against them. ComputeNormals needs the parts, too, as it works from the triangles. Each of
 * these changes marks the geometry as changed.
 */
#include "engine/draw/Mesh.h"

#include "engine/values/Error.h"

namespace engine {

void Mesh::SetVertices(std::vector<Vertex> vertices) {
    // With the same number of vertices, the old indices and holds still fit, so a mesh can be
    // deformed without adding its parts again.
    if (vertices.size() != m_Geometry.Vertices.size()) {
        m_Parts.clear();
        m_Geometry.Triangles.clear();
        m_Skin = {};
        m_Geometry.Holds.clear();
    }
    m_Geometry.Vertices = std::move(vertices);
    m_Geometry.MarkChanged();
    m_Bounds = {};
    if (Vertices().empty()) return;
    // Starts at the first vertex rather than at zero, so that the box doesn't include the origin
    // needlessly.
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
    // Checks all indices before anything is stored, so a bad part leaves the mesh as it was.
    for (const uint32_t index : triangles)
        if (index >= Vertices().size())
            ThrowError(ErrorKind::Index, "a mesh has no vertex " + std::to_string(index) + ", but " +
                                             std::to_string(Vertices().size()) + " of them");
    std::vector<uint32_t>& all = m_Geometry.Triangles;
    // The part starts where the list ends now, so this must precede the insertion: after 6
    // indices, a part with one triangle becomes {6, 3}.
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
        // The length of this normal is proportional to the triangle's area, so large triangles have more weight.
        const Vector3 normal = Cross(vertices[corner[1]].Position - first, vertices[corner[2]].Position - first);
        for (int c = 0; c < 3; ++c) sums[corner[c]] += normal;
    }
    for (size_t i = 0; i < vertices.size(); ++i) vertices[i].SetNormal(sums[i]);
    m_Geometry.MarkChanged();
}

namespace {

constexpr size_t MostBones = 256;

// Converts the weights to bytes whose sum is exactly 255. The others are rounded down and the
// largest takes the rest: 0.7 and 0.3 become 179 and 76.
Geometry::Hold Pack(const MeshSkin::Hold& hold) {
    Geometry::Hold packed{{}, {}};
    float sum = 0;
    size_t largest = 0;
    for (size_t i = 0; i < hold.Shares.size(); ++i) {
        sum += hold.Shares[i];
        if (hold.Shares[i] > hold.Shares[largest]) largest = i;
    }
    // Written as a negation so that a sum that is not a number fails, too.
    if (!(sum > 0)) ThrowError(ErrorKind::Argument, "no bone holds a vertex of a mesh");
    int left = 255;
    for (size_t i = 0; i < hold.Shares.size(); ++i) {
        // Fits into a byte because SetSkin allows at most 256 bones.
        packed.Bones[i] = static_cast<uint8_t>(hold.Bones[i]);
        if (i != largest) left -= packed.Shares[i] = static_cast<uint8_t>(hold.Shares[i] / sum * 255);
    }
    packed.Shares[largest] = static_cast<uint8_t>(left);
    return packed;
}

} // namespace

void Mesh::FindBoxes() {
    m_Skin.Boxes.assign(m_Skin.ToBones.size(), {});
    for (size_t i = 0; i < m_Skin.Holds.size(); ++i) {
        for (size_t b = 0; b < m_Skin.Holds[i].Bones.size(); ++b) {
            // Unused places name bone 0 with a weight of 0; they must not enlarge its box. A bone
            // that holds no vertex keeps a box without a value.
            if (!(m_Skin.Holds[i].Shares[b] > 0)) continue;
            Nullable<Bounds>& box = m_Skin.Boxes[m_Skin.Holds[i].Bones[b]];
            if (!box.HasValue()) box = Bounds{Vertices()[i].Position, {}};
            box.Value().Include(Vertices()[i].Position);
        }
    }
}

void Mesh::SetSkin(MeshSkin skin) {
    if (skin.Holds.size() != Vertices().size())
        ThrowError(ErrorKind::Argument, "a mesh with " + std::to_string(Vertices().size()) +
                                            " vertices has bones for " + std::to_string(skin.Holds.size()));
    for (const MeshSkin::Hold& hold : skin.Holds)
        for (const uint16_t bone : hold.Bones)
            if (bone >= skin.ToBones.size()) ThrowError(ErrorKind::Index, "a mesh has no bone " + std::to_string(bone));
    if (skin.ToBones.size() > MostBones)
        ThrowError(ErrorKind::Argument, "a mesh hangs on more than " + std::to_string(MostBones) + " bones");
    // The list may be empty, but otherwise needs an entry for each matrix. A parent's index must
    // be lower than the bone's own, so one pass from the front meets parents first; a root has -1.
    for (size_t i = 0; i < skin.Bones.size(); ++i)
        if (skin.Bones.size() != skin.ToBones.size() || skin.Bones[i].Parent >= static_cast<int>(i))
            ThrowError(ErrorKind::Argument, "the bones of a mesh are not in order");
    m_Skin = std::move(skin);
    m_Geometry.Holds.clear();
    for (const MeshSkin::Hold& hold : m_Skin.Holds) m_Geometry.Holds.push_back(Pack(hold));
    m_Geometry.MarkChanged();
    // Comes last because it uses the bone indices checked above and the stored skin.
    FindBoxes();
}

} // namespace engine
