#pragma once

#include "engine/colliders/Collider.h"
#include "engine/values/Shared.h"

namespace engine {

class Mesh;

// As a mesh, which both sides of its triangles count for. Without one it is never met.
class MeshCollider : public Collider {
public:
    const Shared<Mesh>& GetMesh() const { return m_Mesh; }
    void SetMesh(Shared<Mesh> mesh) { m_Mesh = std::move(mesh); }

protected:
    float Meet(Vector3 origin, Vector3 direction) const override;
    Vector3 LocalMiddle() const override;

private:
    Shared<Mesh> m_Mesh;

    DESCRIBED(MeshCollider);
};

} // namespace engine
