/*
 * Moves points by limited steps and measures angles in degrees, the unsigned one through the
 * Vector3 version.
 */
#include "engine/values/Vector2.h"

#include "engine/values/Vector3.h"

#include <numbers>

namespace engine {

Vector2 MoveTowards(Vector2 a, Vector2 b, float step) {
    const float distance = Distance(a, b);
    return distance <= step || distance == 0 ? b : a + (b - a) * (step / distance);
}

float Angle(Vector2 a, Vector2 b) { return Angle(Vector3(a), Vector3(b)); }

float SignedAngle(Vector2 a, Vector2 b) {
    // Both arguments scale with the two lengths, so the vectors needn't be normalized. From (1, 0)
    // to (0, 1) gives 90.
    return std::atan2(a.x * b.y - a.y * b.x, Dot(a, b)) * (180 / std::numbers::pi_v<float>);
}

} // namespace engine
