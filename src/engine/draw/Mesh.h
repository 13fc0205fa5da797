#pragma once

#include "engine/assets/Asset.h"
#include "engine/draw/Geometry.h"
#include "engine/draw/MeshSkin.h"
#include "engine/values/Bounds.h"

namespace engine {

// A body in the scene, in one part for each of its materials. Content has it as an ".obj" file.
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
    // Three for each triangle, clockwise for those who see the front.
    const std::vector<uint32_t>& Triangles() const { return m_Geometry.Triangles; }
    const std::vector<Part>& Parts() const { return m_Parts; }
    const Bounds& GetBounds() const { return m_Bounds; }
    const Geometry& GetGeometry() const { return m_Geometry; }

    // Takes away all parts and the skin, unless as many vertices come as there were.
    void SetVertices(std::vector<Vertex> vertices);
    void AddPart(const std::vector<uint32_t>& triangles);
    // Round where triangles share a vertex, with an edge where each has its own.
    void ComputeNormals();

    // Empty for one without bones.
    const MeshSkin& Skin() const { return m_Skin; }
    // After the vertices. The shares of a vertex may make any sum.
    void SetSkin(MeshSkin skin);

private:
    void FindBoxes();

    Geometry m_Geometry;
    std::vector<Part> m_Parts;
    Bounds m_Bounds;
    MeshSkin m_Skin;
};

} // namespace engine
