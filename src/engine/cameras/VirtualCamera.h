#pragma once

#include "engine/objects/Component.h"
#include "engine/values/Quaternion.h"

namespace engine {

// How a virtual camera gets its place: it stays where its object is, follows another one, or goes around it.
ENUM(CameraBody, uint8_t, Fixed, Follow, Orbit);

// What a camera sees depends on these alone.
struct CameraShot {
    Vector3 Position;
    Quaternion Rotation;
    float FieldOfView = 40; // from the lower to the upper edge, in degrees
};

// A place from which the scene may be seen. A CameraBrain shows what the one of the highest priority sees; all that are
// on go on moving.
class VirtualCamera : public Component {
public:
    VirtualCamera();
    ~VirtualCamera() override;

    int32_t Priority = 10;
    CameraBody Body = CameraBody::Fixed;
    Ref<Transform> Follow; // without it the camera stays where it is
    Ref<Transform> LookAt; // without it the camera keeps the rotation of its object
    // From what it follows, in directions of the world or, for one that goes around, before the turn by its heading.
    Vector3 Offset;
    float Heading = 0; // degrees about the vertical axis, for one that goes around
    // In how many seconds it catches up along each axis; with 0 at once.
    Vector3 Damping;
    float FieldOfView = 40;

    // Where it is now.
    virtual CameraShot Shot() const;
    // To where it wants to be, without a way.
    void Arrive();

    // All that are on, in the order in which they came on.
    static const std::vector<VirtualCamera*>& Live();
    virtual void Move(float seconds);

    void OnEnable() override;
    void OnDisable() override;

protected:
    // Whether a brain may show it; parts of a mix are seen only there.
    bool IsOwnView() const { return !m_IsPart; }
    bool m_IsPart = false;
    friend class CameraBrain;
    friend class MixingCamera;

private:
    Vector3 Goal() const;

    DESCRIBED(VirtualCamera);
};

} // namespace engine
