#pragma once

#include "core/types/ComponentEx.h"
#include "engine/async/Task.h"
#include "engine/tween/Tween.h"

namespace engine {
class Image;
class Label;
} // namespace engine

// The player's lives in the header: how many there are, and when the next one comes or those without end are over.
class HeartFrame : public Types::ComponentEx {
public:
    Ref<Transform> IconTransform() const;
    // The icon jumps, and a ring spreads from it. Ends with the jump.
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
    bool ShowsClock = false; // tells the time without end to the second, as the home does

    Tween m_Pulse;
    int64_t m_ShownSeconds = -1;
    int32_t m_ShownCount = -1; // -1 to write it in any case
    DESCRIBED(HeartFrame);
};
