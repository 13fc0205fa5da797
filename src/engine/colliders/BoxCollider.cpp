/*
 * Tests a ray against a box in the object's own coordinates by means of MeetBox.
 */
#include "engine/colliders/BoxCollider.h"

#include "engine/colliders/BoxMeeting.h"

#include <cmath>

namespace engine {

COMPONENT(BoxCollider, BASE(Collider), FIELD_AS(m_Center, "Center"), FIELD_AS(m_Size, "Size"));

float BoxCollider::Meet(Vector3 origin, Vector3 direction) const {
    // A negative size would swap the box's lower and upper limits.
    const Vector3 size(std::abs(m_Size.x), std::abs(m_Size.y), std::abs(m_Size.z));
    const BoxMeeting meeting = MeetBox(Bounds::OfSize(m_Center, size), origin, direction);
    // Negative if the ray starts inside, which CastRay treats as a miss.
    return meeting.IsMet() ? meeting.First : -1;
}

} // namespace engine
