#pragma once

#include "engine/values/Vector3.h"

#include <vector>

namespace engine {

// Positions and velocities of all agents, so that they can avoid each other.
//     const Vector3 way = crowd.Steer(me, door - me.At, seconds);
class NavigationCrowd {
public:
    struct Body {
        const void* Who = nullptr;
        Vector3 At, Way; // velocity in units per second
        float Room = 0;  // the distance that it keeps; others ignore it if it is 0
        bool Yields = false;
    };

    std::vector<Body> Bodies;

    // Returns the velocity closest to the desired one that avoids collisions within these seconds. If both agents
    // yield, each moves half of the distance to its right. "share" reduces the room for an agent that can't pass
    // otherwise.
    Vector3 Steer(const Body& who, Vector3 wanted, float seconds, float share = 1) const;
};

} // namespace engine
