#pragma once

#include "engine/assets/Asset.h"
#include "engine/draw/Geometry.h"
#include "engine/draw/MeshSkin.h"
#include "engine/values/Bounds.h"

namespace engine {

// A 3D model with a part for each of its materials. In content it is an ".obj" file.
//     const Shared<Mesh> edge = New<Mesh>();
//     edge->SetVertices(std::move(corners));
//     edge->AddPart(std::move(triangles));
//     edge->ComputeNormals();
class Mesh : public Asset {
public:
    struct Part {
        uint32_t FirstIndex;
        uint32_t IndexCount;
    };

    const std::vector<Vertex>& Vertices() const { return m_Geometry.Vertices; }
    // Three indices for each triangle, clockwise when seen from the front.
    const std::vector<uint32_t>& Triangles() const { return m_Geometry.Triangles; }
    const std::vector<Part>& Parts() const { return m_Parts; }
    const Bounds& GetBounds() const { return m_Bounds; }
    const Geometry& GetGeometry() const { return m_Geometry; }

    // Removes all parts and the skin if the number of vertices changes.
    void SetVertices(std::vector<Vertex> vertices);
    void AddPart(const std::vector<uint32_t>& triangles);
    // Computes smooth normals for triangles that share vertices, and flat ones for others.
    void ComputeNormals();

    // Empty for a mesh without bones.
    const MeshSkin& Skin() const { return m_Skin; }
    // Must be called after SetVertices. The weights of a vertex needn't be normalised.
    void SetSkin(MeshSkin skin);

private:
    void FindBoxes();

    Geometry m_Geometry;
    std::vector<Part> m_Parts;
    Bounds m_Bounds;
    MeshSkin m_Skin;
};

} // namespace engine
