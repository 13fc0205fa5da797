/*
 * Moves points by limited steps, measures angles in degrees and flattens vectors onto planes.
 */
#include "engine/values/Vector3.h"

#include <numbers>

namespace engine {

Vector3 MoveTowards(Vector3 a, Vector3 b, float step) {
    const float distance = Distance(a, b);
    return distance <= step || distance == 0 ? b : a + (b - a) * (step / distance);
}

float Angle(Vector3 a, Vector3 b) {
    // More precise for small angles than the arc cosine.
    return std::atan2(Cross(a, b).Length(), Dot(a, b)) * (180 / std::numbers::pi_v<float>);
}

Vector3 ProjectOnPlane(Vector3 a, Vector3 normal) {
    const float square = normal.LengthSquared();
    // Dividing by the squared length allows a normal of any length: (1, 2, 3) with normal (0, 2,
    // 0) gives (1, 0, 3). A zero normal leaves a unchanged.
    return square > 0 ? a - normal * (Dot(a, normal) / square) : a;
}

} // namespace engine
