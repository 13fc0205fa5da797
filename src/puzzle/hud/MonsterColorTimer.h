#pragma once

#include "core/Prelude.h"
#include "engine/objects/Component.h"
#include "engine/values/Color.h"

namespace engine {
class Animator;
class Image;
} // namespace engine

// Fills up until a monster attacks, in colours that warn more and more.
class MonsterColorTimer : public Component {
public:
    void Init();
    void SetTimer(float currentTime, float maxTime); // seconds until the attack, and between two of them
    void TimerSetActive(bool active);
    void Resume() const { SetSpeed(1); }
    void Pause() const { SetSpeed(0); }
    Color CalculateColor(float value) const; // from 0 to 1, where it is due

    void OnUpdate() override;

private:
    void Draw(float value) const;
    void SetSpeed(float speed) const;
    bool IsAlerting() const;

    Ref<Image> timerImage;
    Ref<Animator> timerAnimator; // with the number "Timer" and the mark "Active"
    Color color1{0, 126 / 255.0f, 1}, color2{0, 1, 1}, color3{1, 1, 0}, color4{1, 0, 0};
    float timerStopThreshold = 0.3f; // after so many seconds without a change it stands still
    float colorValue = 0, prevColorValue = 0, timerStopTime = 0;
    DESCRIBED(MonsterColorTimer);
};
