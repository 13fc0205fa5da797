/*
 * Chooses a velocity for one agent by scoring a fixed table of directions, including slowing down,
 * stopping and backing off. Steer collects the nearest bodies within reach, then rates the
 * candidates by their deviation, change of course and the collisions that SecondsUntil predicts;
 * the lowest cost wins. Distances between bodies ignore height.
 */
#include "engine/navigation/NavigationCrowd.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <limits>

namespace engine {

namespace {

// The directions that are considered, relative to the desired one: to the right, and ahead.
constexpr struct {
    float Right, Ahead;
} Choices[] = {{0, 1},         {0.26f, 0.97f},  {-0.26f, 0.97f}, {0.5f, 0.87f},   {-0.5f, 0.87f},
               {0.77f, 0.64f}, {-0.77f, 0.64f}, {0.98f, 0.17f},  {-0.98f, 0.17f}, {0, 0.5f},
               {0.43f, 0.25f}, {-0.43f, 0.25f}, {0, 0},          {0.64f, -0.77f}, {-0.64f, -0.77f}};

// Returns the seconds until the distance falls to "near", if both keep their velocity.
float SecondsUntil(Vector3 between, Vector3 approach, float near) {
    constexpr float Never = std::numeric_limits<float>::max();
    const float a = approach.LengthSquared(), b = Dot(between, approach), c = between.LengthSquared() - near * near;
    if (b <= 0 || a < 1e-6f) return Never;
    // With a gap of 2, a closing speed of 1 and near = 1, a = 1, b = 2 and c = 3, so root = 1 and
    // contact comes after 1 second. A negative root means that they miss each other.
    const float root = b * b - a * c;
    return root < 0 ? Never : std::max(0.0f, (b - std::sqrt(root)) / a);
}

} // namespace

Vector3 NavigationCrowd::Steer(const Body& who, Vector3 wanted, float seconds, float share) const {
    constexpr float Bodily = 0.7f; // the share of both radii at which the bodies would touch
    constexpr size_t Most = 8;
    const float speed = wanted.Length();
    if (speed < 1e-3f) return wanted;
    const auto flat = [](Vector3 v) { return Vector3(v.x, 0, v.z); };

    struct Near {
        Vector3 Between, Way;
        float Far, Touch;
        bool Yields;
    };
    std::array<Near, Most> near;
    size_t count = 0;
    for (const Body& other : Bodies) {
        const Vector3 between = flat(other.At - who.At);
        const float touch = (who.Room + other.Room) * Bodily * share;
        const float reach = touch + (speed + other.Way.Length()) * seconds, far = between.LengthSquared();
        if (other.Room <= 0 || other.Who == who.Who || far > reach * reach) continue;
        const Near one{between, other.Way, std::sqrt(far), touch, other.Yields};
        // Once the array is full, a nearer body replaces the farthest, so the nearest eight
        // remain.
        if (count < Most) near[count++] = one;
        else if (const auto farthest = std::ranges::max_element(near, {}, &Near::Far); farthest->Far > one.Far)
            *farthest = one;
    }
    if (count == 0) return wanted;

    const Vector3 ahead = wanted / speed, right(ahead.z, 0, -ahead.x);
    Vector3 best = wanted;
    float least = std::numeric_limits<float>::max();
    for (const auto& choice : Choices) {
        const Vector3 way = (ahead * choice.Ahead + right * choice.Right) * speed;
        // The small bonus for the right breaks ties between mirrored choices, so that two agents
        // meeting head-on don't dodge to the same side.
        float cost = (way - wanted).Length() / speed - choice.Right * 0.05f;
        cost += 0.15f * (way - who.Way).Length() / speed; // prefers the direction that it has already taken
        for (size_t i = 0; i < count && cost < least; ++i) {
            const Near& one = near[i];
            // A yielding body is expected to make half of the correction, so the candidate is
            // measured against the average of both velocities.
            const Vector3 approach = one.Yields ? way * 2 - who.Way - one.Way : way - one.Way;
            // Staying below the present distance keeps overlapping bodies from counting as a
            // collision in every direction; only approaching does.
            const float until = SecondsUntil(one.Between, approach, std::min(one.Touch, one.Far * 0.98f));
            if (until < seconds) cost += 3 * (1 - until / seconds);
            if (one.Far < one.Touch && one.Far > 1e-3f) // already too close: move apart
                cost += 2 * (1 - one.Far / one.Touch) * Dot(way, one.Between) / (one.Far * speed);
        }
        if (cost >= least) continue;
        least = cost;
        best = way;
    }
    return best;
}

} // namespace engine
