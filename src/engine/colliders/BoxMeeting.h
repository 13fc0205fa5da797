#pragma once

#include "engine/values/Bounds.h"

namespace engine {

// The intersection of a ray with a box: how often the direction fits between the origin and the entry and exit points.
// If the ray misses the box, First is larger than Last.
struct BoxMeeting {
    float First, Last;
    bool IsMet() const { return First <= Last && Last >= 0; }
};
BoxMeeting MeetBox(const Bounds& box, Vector3 origin, Vector3 direction);

} // namespace engine
