/*
 * Keeps the list of enabled virtual cameras and moves each towards its goal. Goal derives the
 * target position from the followed object, Move approaches it with damping and then turns to
 * LookAt, and Shot reports the resulting transform and lens.
 */
#include "engine/cameras/VirtualCamera.h"

#include "engine/objects/Lifecycle.h"
#include "engine/objects/Transform.h"

#include <cmath>

namespace engine {

COMPONENT(VirtualCamera, FIELD(Priority), FIELD(Body), FIELD(Follow), FIELD(LookAt), FIELD(Offset), FIELD(Heading),
          FIELD(Damping), FIELD(FieldOfView));

static std::vector<VirtualCamera*>& All() {
    static std::vector<VirtualCamera*> all;
    return all;
}

VirtualCamera::VirtualCamera() = default;
VirtualCamera::~VirtualCamera() { std::erase(All(), this); }

const std::vector<VirtualCamera*>& VirtualCamera::Live() { return All(); }

// Enabling again puts the camera at the end of the list, which decides between equal priorities.
void VirtualCamera::OnEnable() { All().push_back(this); }
void VirtualCamera::OnDisable() { std::erase(All(), this); }

CameraShot VirtualCamera::Shot() const {
    return {GetTransform()->Position(), GetTransform()->Rotation(), FieldOfView};
}

Vector3 VirtualCamera::Goal() const {
    if (!Follow || Body == CameraBody::Fixed) return GetTransform()->Position();
    // Only an orbit turns the offset: with a heading of 180, (0, 2, -5) becomes (0, 2, 5).
    const Vector3 from = Body == CameraBody::Orbit ? Quaternion::Euler(0, Heading, 0) * Offset : Offset;
    return Follow->Position() + from;
}

// With endless time the damped remainder is 0, so each axis lands exactly on its goal.
void VirtualCamera::Arrive() { Move(INFINITY); }

void VirtualCamera::Move(float seconds) {
    const Ref<Transform> self = GetTransform();
    const Vector3 at = self->Position(), goal = Goal(), way = goal - at;
    // After the damping time, 1% of the distance is left.
    const auto part = [&](float damping, float from, float to, float far) {
        // With a damping of 2, one second leaves exp(-2.3), about 10% of the way. The steps
        // multiply, so for a resting goal the result doesn't depend on the frame rate.
        const float left = damping > 0 ? std::exp(-4.605f * seconds / damping) : 0;
        // Snaps to the goal when less than 0.0001 is left, since the exponential alone would only
        // creep closer.
        return std::abs(far * left) < 1e-4f ? to : from + far * (1 - left);
    };
    if (!(goal == at))
        self->SetPosition({part(Damping.x, at.x, goal.x, way.x), part(Damping.y, at.y, goal.y, way.y),
                           part(Damping.z, at.z, goal.z, way.z)});
    // Comes after the move, so that the rotation fits the new position.
    if (LookAt) self->LookAt(LookAt->Position());
}

} // namespace engine
