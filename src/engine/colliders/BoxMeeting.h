#pragma once

#include "engine/values/Bounds.h"

namespace engine {

// How often the direction fits between the origin and the box: the first and the last time. Apart from the box the
// first is larger.
struct BoxMeeting {
    float First, Last;
    bool IsMet() const { return First <= Last && Last >= 0; }
};
BoxMeeting MeetBox(const Bounds& box, Vector3 origin, Vector3 direction);

} // namespace engine
