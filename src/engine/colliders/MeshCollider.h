#pragma once

#include "engine/colliders/Collider.h"
#include "engine/values/Shared.h"

namespace engine {

class Mesh;

// A collider in the shape of a mesh, whose triangles can be hit from both sides. Without a mesh it is never hit.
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
