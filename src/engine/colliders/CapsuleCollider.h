#pragma once

#include "engine/colliders/Collider.h"
#include "engine/describe/Enum.h"

namespace engine {

ENUM(CapsuleAxis, uint8_t, X, Y, Z);

// A tube with round ends.
class CapsuleCollider : public Collider {
public:
    Vector3 Center() const { return m_Center; }
    void SetCenter(Vector3 center) { m_Center = center; }
    float Radius() const { return m_Radius; }
    void SetRadius(float radius) { m_Radius = radius; }
    // With both ends; it is a ball when that is no more than twice the radius.
    float Height() const { return m_Height; }
    void SetHeight(float height) { m_Height = height; }
    CapsuleAxis Axis() const { return m_Axis; }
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
