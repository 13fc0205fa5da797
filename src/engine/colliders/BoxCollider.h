/*
 * Describes a box by its centre and full edge lengths in the object's coordinates, by default a
 * cube with edges of 1.
 */
#pragma once

#include "engine/colliders/Collider.h"

namespace engine {

class BoxCollider : public Collider {
public:
    void SetSize(Vector3 size) { m_Size = size; }

protected:
    float Meet(Vector3 origin, Vector3 direction) const override;
    Vector3 LocalMiddle() const override { return m_Center; }

private:
    Vector3 m_Center;
    Vector3 m_Size{1, 1, 1};

    DESCRIBED(BoxCollider);
};

} // namespace engine
