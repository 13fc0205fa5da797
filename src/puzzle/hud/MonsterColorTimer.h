#pragma once

#include "core/Prelude.h"
#include "engine/objects/Component.h"
#include "engine/values/Color.h"

namespace engine {
class Animator;
class Image;
} // namespace engine

// A gauge that fills up until a monster attacks, and changes its colour as a warning.
class MonsterColorTimer : public Component {
public:
    void Init();
    void SetTimer(float currentTime, float maxTime); // in seconds: until the attack, and between two attacks
    void TimerSetActive(bool active);
    void Resume() const { SetSpeed(1); }
    void Pause() const { SetSpeed(0); }
    Color CalculateColor(float value) const; // value is between 0 and 1; at 1 the monster attacks

    void OnUpdate() override;

private:
    void Draw(float value) const;
    void SetSpeed(float speed) const;
    bool IsAlerting() const;

    Ref<Image> timerImage;
    Ref<Animator> timerAnimator; // has the parameters "Timer" and "Active"
    Color color1{0, 126 / 255.0f, 1}, color2{0, 1, 1}, color3{1, 1, 0}, color4{1, 0, 0};
    float timerStopThreshold = 0.3f; // seconds without a change after which the animation pauses
    float colorValue = 0, prevColorValue = 0, timerStopTime = 0;
    DESCRIBED(MonsterColorTimer);
};
