#pragma once

#include "engine/objects/Component.h"
#include "engine/values/Quaternion.h"

namespace engine {

// How a virtual camera is positioned: at its own object, relative to another object, or on an orbit around it.
ENUM(CameraBody, uint8_t, Fixed, Follow, Orbit);

// The position and lens of a camera.
struct CameraShot {
    Vector3 Position;
    Quaternion Rotation;
    float FieldOfView = 40; // vertical, in degrees
};

// A position from which the scene can be shown. A CameraBrain shows the one with the highest priority. All enabled
// virtual cameras keep moving.
class VirtualCamera : public Component {
public:
    VirtualCamera();
    ~VirtualCamera() override;

    int32_t Priority = 10;
    CameraBody Body = CameraBody::Fixed;
    Ref<Transform> Follow; // the object to follow; without it the camera doesn't move
    Ref<Transform> LookAt; // the object to look at; without it the camera keeps the rotation of its own object
    // The distance from the followed object, in world coordinates. An orbiting camera rotates it by its heading.
    Vector3 Offset;
    float Heading = 0; // for Orbit: degrees about the vertical axis
    // For each axis, the seconds that the camera needs to catch up; 0 means at once.
    Vector3 Damping;
    float FieldOfView = 40;

    // The current position and lens.
    virtual CameraShot Shot() const;
    // Moves to the target position at once.
    void Arrive();

    // All enabled virtual cameras, in the order in which they were enabled.
    static const std::vector<VirtualCamera*>& Live();
    virtual void Move(float seconds);

    void OnEnable() override;
    void OnDisable() override;

protected:
    // True if a brain may show it. Parts of a MixingCamera are never shown alone.
    bool IsOwnView() const { return !m_IsPart; }
    bool m_IsPart = false;
    friend class CameraBrain;
    friend class MixingCamera;

private:
    Vector3 Goal() const;

    DESCRIBED(VirtualCamera);
};

} // namespace engine
