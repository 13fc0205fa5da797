#pragma once

#include "core/types/ComponentEx.h"
#include "engine/async/Task.h"
#include "engine/tween/Tween.h"

namespace engine {
class Image;
class Label;
} // namespace engine

// The player's hearts in the header: their number, and the time until the next one, or until unlimited hearts end.
class HeartFrame : public Types::ComponentEx {
public:
    Ref<Transform> IconTransform() const;
    // Bounces the icon, and spreads a ring from it. Returns when the bounce has ended.
    Task<> EffectHeartRipple();

    void OnAwake() override;
    void OnUpdate() override;

private:
    void ShowInfinity();
    void ShowCount();
    void StopPulse();

    Ref<SceneObject> HeartIcon, InfinityHeartIcon;
    Ref<Label> HeartNum, HeartRecoverTime;
    Ref<Image> HeartRippleEffect;
    Vector2 HeartRippleJumpTime{0.1f, 0.65f}, HeartRippleJumpScale{1.5f, 1.5f}, HeartRippleEndScale{2, 2};
    Ease HeartRippleJumpBeginEase = Ease::Linear, HeartRippleJumpEndEase = Ease::Linear;
    Ease HeartRippleAlphaEase = Ease::Linear, HeartRippleScaleEase = Ease::OutCubic;
    float HeartRippleTime = 1, HeartRippleBeginAlpha = 0.5f;
    bool ShowsClock = false; // shows the time of unlimited hearts to the second, as on the home screen

    Tween m_Pulse;
    int64_t m_ShownSeconds = -1;
    int32_t m_ShownCount = -1; // -1 forces an update
    DESCRIBED(HeartFrame);
};
