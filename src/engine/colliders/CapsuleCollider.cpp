#include "engine/colliders/CapsuleCollider.h"

#include <algorithm>
#include <cmath>

namespace engine {

COMPONENT(CapsuleCollider, BASE(Collider), FIELD_AS(m_Center, "Center"), FIELD_AS(m_Radius, "Radius"),
          FIELD_AS(m_Height, "Height"), FIELD_AS(m_Axis, "Axis"));

// Returns the first time at which the ray is at the distance "radius", or -1. The squared distance is a * t * t + 2 * b
// * t + c.
static float MeetRound(float a, float b, float c, float radius) {
    const float root = b * b - a * (c - radius * radius);
    return a > 0 && root >= 0 ? (-b - std::sqrt(root)) / a : -1;
}

float CapsuleCollider::Meet(Vector3 origin, Vector3 direction) const {
    // Transforms the ray, so that the capsule is upright and centred at the origin.
    const auto turn = [&](Vector3 v) {
        if (m_Axis == CapsuleAxis::X) return Vector3(v.y, v.x, v.z);
        if (m_Axis == CapsuleAxis::Z) return Vector3(v.x, v.z, v.y);
        return v;
    };
    const Vector3 from = turn(origin - m_Center), way = turn(direction);
    const float reach = std::max(0.0f, m_Height / 2 - m_Radius);
    const Vector3 nearest(0, std::clamp(from.y, -reach, reach), 0);
    if (Distance(from, nearest) < m_Radius) return -1;

    float first = Endless;
    const auto take = [&](float time) {
        if (time >= 0) first = std::min(first, time);
    };
    const float side = MeetRound(way.x * way.x + way.z * way.z, from.x * way.x + from.z * way.z,
                                 from.x * from.x + from.z * from.z, m_Radius);
    if (std::abs(from.y + way.y * side) <= reach) take(side);
    for (const float end : {-reach, reach}) {
        const Vector3 toEnd = from - Vector3(0, end, 0);
        take(MeetRound(way.LengthSquared(), Dot(toEnd, way), toEnd.LengthSquared(), m_Radius));
    }
    return first < Endless ? first : -1;
}

} // namespace engine
