#pragma once

#include "engine/async/Callback.h"
#include "engine/cameras/VirtualCamera.h"

namespace engine {

class Camera;

// The kinds of transitions between two virtual cameras.
ENUM(CameraBlendStyle, int32_t, Cut = 0, EaseInOut, EaseIn, EaseOut, HardIn, HardOut, Linear);

// Moves a real camera to the virtual camera with the highest priority, and among several to the one that was enabled
// last. While the brain is off, the camera can be placed by hand.
class CameraBrain : public Component {
public:
    CameraBlendStyle BlendStyle = CameraBlendStyle::EaseInOut;
    float BlendSeconds = 2;

    // Called when another virtual camera is chosen.
    Callback<Ref<VirtualCamera>> OnActivated;

    Ref<VirtualCamera> Active() const { return m_Active; }
    bool IsBlending() const { return m_Weight < 1; } // true during a transition
    // True if the real camera has arrived at this virtual camera. Also true if that one is missing or off, so that
    // nobody waits for it. Limit the wait: the result stays false while another virtual camera has priority.
    bool HasReached(const Ref<VirtualCamera>& camera) const;

    // Updates the camera at once, in addition to the update in every frame. After a cut or a finished transition it is
    // exactly at the virtual camera.
    void Refresh(float seconds = 0);

    ~CameraBrain() override;
    void OnEnable() override;
    void OnDisable() override;

private:
    Ref<VirtualCamera> Choose() const;
    CameraShot Before() const;

    Ref<VirtualCamera> m_Active, m_Left;
    CameraShot m_From; // where the transition starts, if the old camera is gone or was itself in a transition
    float m_Weight = 1, m_Passed = 0;
    bool m_FollowsLeft = false;

    DESCRIBED(CameraBrain);
};

} // namespace engine
