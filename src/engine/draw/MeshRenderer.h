#pragma once

#include "engine/draw/Renderer.h"

#include <span>

namespace engine {

class Mesh;
struct Matrix4;

// Shows a body in the scene: each of its parts with the material at the same place, or with the last one.
class MeshRenderer : public Renderer {
public:
    // It has a material that stands in the light.
    MeshRenderer();

    const Shared<Mesh>& GetMesh() const { return m_Mesh; }
    void SetMesh(Shared<Mesh> mesh) { m_Mesh = std::move(mesh); }

    Bounds GetBounds() const override;
    const Mesh* StillBody() const override;
    void Draw(DrawList& list) override;

protected:
    // Each part of the mesh, bent by its bones if there are any.
    void DrawParts(DrawList& list, const Bounds& bounds, std::span<const Matrix4> bones = {}) const;

private:
    Shared<Mesh> m_Mesh;

    DESCRIBED(MeshRenderer);
};

} // namespace engine
