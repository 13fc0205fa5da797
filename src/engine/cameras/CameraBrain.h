#pragma once

#include "engine/async/Callback.h"
#include "engine/cameras/VirtualCamera.h"

namespace engine {

class Camera;

// How one view becomes the next.
ENUM(CameraBlendStyle, int32_t, Cut = 0, EaseInOut, EaseIn, EaseOut, HardIn, HardOut, Linear);

// Sits on a camera and shows what the virtual camera of the highest priority sees; of several the one that came on
// last. While it is off, the camera can be placed by hand.
class CameraBrain : public Component {
public:
    CameraBlendStyle BlendStyle = CameraBlendStyle::EaseInOut;
    float BlendSeconds = 2;

    // Another one is shown from now on.
    Callback<Ref<VirtualCamera>> OnActivated;

    Ref<VirtualCamera> Active() const { return m_Active; }
    bool IsBlending() const { return m_Weight < 1; } // one view becomes the next
    // Whether the camera shows what this one sees. Nobody waits for a missing one, nor for one that is off.
    bool HasReached(const Ref<VirtualCamera>& camera) const;

    // At once, besides what it does in every frame. After a cut or a finished blend the camera stands exactly where the
    // virtual one does.
    void Refresh(float seconds = 0);

    ~CameraBrain() override;
    void OnEnable() override;
    void OnDisable() override;

private:
    Ref<VirtualCamera> Choose() const;
    CameraShot Before() const;

    Ref<VirtualCamera> m_Active, m_Left;
    CameraShot m_From; // of the one that was left, if that is gone or was itself on its way
    float m_Weight = 1, m_Passed = 0;
    bool m_FollowsLeft = false;

    DESCRIBED(CameraBrain);
};

} // namespace engine
