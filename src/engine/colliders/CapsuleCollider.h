#pragma once

#include "engine/colliders/Collider.h"
#include "engine/describe/Enum.h"

namespace engine {

ENUM(CapsuleAxis, uint8_t, X, Y, Z);

// A tube with round ends.
class CapsuleCollider : public Collider {
public:
    // With both ends; it is a ball when that is no more than twice the radius.
    void SetHeight(float height) { m_Height = height; }
    void SetAxis(CapsuleAxis axis) { m_Axis = axis; }

protected:
    float Meet(Vector3 origin, Vector3 direction) const override;
    Vector3 LocalMiddle() const override { return m_Center; }

private:
    Vector3 m_Center;
    float m_Radius = 0.5f;
    float m_Height = 1;
    CapsuleAxis m_Axis = CapsuleAxis::Y;

    DESCRIBED(CapsuleCollider);
};

} // namespace engine
