#pragma once

#include "engine/values/Vector3.h"

#include <vector>

namespace engine {

// Who is where, and goes where: so that those who walk get past each other.
//     const Vector3 way = crowd.Steer(me, door - me.At, seconds);
class NavigationCrowd {
public:
    struct Body {
        const void* Who = nullptr;
        Vector3 At, Way; // where it goes, in units a second
        float Room = 0;  // that it leaves around itself; nobody minds who has none
        bool Yields = false;
    };

    std::vector<Body> Bodies;

    // The way nearest to the wanted one on which it meets nobody within these seconds. Of two who yield each goes half
    // of the way around, to the right. Whoever can't get past may do with a share of the room.
    Vector3 Steer(const Body& who, Vector3 wanted, float seconds, float share = 1) const;
};

} // namespace engine
