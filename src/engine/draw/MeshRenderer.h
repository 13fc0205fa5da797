#pragma once

#include "engine/draw/Renderer.h"

namespace engine {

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

private:
    Shared<Mesh> m_Mesh;

    DESCRIBED(MeshRenderer);
};

} // namespace engine
