#pragma once

#include "engine/draw/Renderer.h"

#include <span>

namespace engine {

class Mesh;
struct Matrix4;

// Shows a mesh in the scene. Each part uses the material with the same index, or the last one.
class MeshRenderer : public Renderer {
public:
    // Sets a lit material.
    MeshRenderer();

    const Shared<Mesh>& GetMesh() const { return m_Mesh; }
    void SetMesh(Shared<Mesh> mesh) { m_Mesh = std::move(mesh); }

    Bounds GetBounds() const override;
    const Mesh* StillBody() const override;
    void Draw(DrawList& list) override;

protected:
    // Adds all parts of the mesh, deformed by the bones if there are any.
    void DrawParts(DrawList& list, const Bounds& bounds, std::span<const Matrix4> bones = {}) const;

private:
    Shared<Mesh> m_Mesh;

    DESCRIBED(MeshRenderer);
};

} // namespace engine
