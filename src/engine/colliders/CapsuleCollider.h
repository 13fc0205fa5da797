#pragma once

#include "engine/colliders/Collider.h"
#include "engine/describe/Enum.h"

namespace engine {

ENUM(CapsuleAxis, uint8_t, X, Y, Z);

// A cylinder with round ends.
class CapsuleCollider : public Collider {
public:
    // The total height. If it is at most twice the radius, the shape is a ball.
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
