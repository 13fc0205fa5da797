/*
 * Intersects a ray with a box by cutting the endless ray with the box's limits on one axis after
 * the other; what remains lies between First and Last.
 */
#include "engine/colliders/BoxMeeting.h"

#include <algorithm>
#include <limits>

namespace engine {

BoxMeeting MeetBox(const Bounds& box, Vector3 origin, Vector3 direction) {
    constexpr float Endless = std::numeric_limits<float>::infinity();
    BoxMeeting meeting{-Endless, Endless};
    const Vector3 min = box.Min(), max = box.Max();
    const auto cut = [&](float from, float to, float at, float way) {
        // A ray parallel to these two sides can't be divided by its way: it is either between them
        // all along or misses.
        if (way == 0) {
            if (at < from || at > to) meeting.First = Endless;
            return;
        }
        // For sides at 0 and 2, a start at -1 and a way of 2, these are 0.5 and 1.5. A negative
        // way swaps them, hence min and max below.
        const float a = (from - at) / way, b = (to - at) / way;
        meeting.First = std::max(meeting.First, std::min(a, b));
        meeting.Last = std::min(meeting.Last, std::max(a, b));
    };
    cut(min.x, max.x, origin.x, direction.x);
    cut(min.y, max.y, origin.y, direction.y);
    cut(min.z, max.z, origin.z, direction.z);
    return meeting;
}

} // namespace engine
