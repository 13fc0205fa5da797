#pragma once

#include "engine/draw/Renderer.h"

namespace engine {

class Geometry;
class Mesh;

// Shows a body in the scene: each of its parts with the material at the same place, or with the last one.
class MeshRenderer : public Renderer {
public:
    // It has a material that stands in the light.
    MeshRenderer();

    const Shared<Mesh>& GetMesh() const { return m_Mesh; }
    void SetMesh(Shared<Mesh> mesh) { m_Mesh = std::move(mesh); }

    Bounds GetBounds() const override;
    void Draw(DrawList& list) override;

protected:
    // Each part of the mesh, with its vertices where this geometry has them.
    void DrawParts(DrawList& list, const Geometry& geometry, const Bounds& bounds) const;

private:
    Shared<Mesh> m_Mesh;

    DESCRIBED(MeshRenderer);
};

} // namespace engine
