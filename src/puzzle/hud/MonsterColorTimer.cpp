/*
 * Draws a gauge that fills and changes its colour as the time runs out, and gives the same value
 * to an animator. SetTimer supplies the value, while OnUpdate watches whether it still changes.
 * Once it has stood still for timerStopThreshold, the animator is frozen, until the value changes
 * or a setter restores the speed.
 */
#include "puzzle/hud/MonsterColorTimer.h"

#include "engine/anim/AnimationClip.h"
#include "engine/anim/Animator.h"
#include "engine/frame/Time.h"
#include "engine/ui/Image.h"

COMPONENT(MonsterColorTimer, FIELD(timerImage), FIELD(timerAnimator), FIELD(color1), FIELD(color2), FIELD(color3),
          FIELD(color4), FIELD(timerStopThreshold));

void MonsterColorTimer::Init() {
    colorValue = 0;
    Draw(0);
    if (!timerAnimator) return;
    timerAnimator->SetFlag("Active", false);
    timerAnimator->Rebind();
}

void MonsterColorTimer::SetTimer(float currentTime, float maxTime) {
    SetSpeed(1);
    // A currentTime of 3 and a maxTime of 12 give 0.75, and the gauge is full at a currentTime of
    // 0. A maxTime of 0 also counts as full, which avoids a division by zero.
    colorValue = maxTime > 0 ? (maxTime - currentTime) / maxTime : 1;
    Draw(colorValue);
}

void MonsterColorTimer::TimerSetActive(bool active) {
    SetSpeed(1);
    Draw(0);
    if (timerAnimator) timerAnimator->SetFlag("Active", active);
}

void MonsterColorTimer::Draw(float value) const {
    if (timerAnimator) timerAnimator->SetFloat("Timer", value);
    if (!timerImage) return;
    timerImage->SetFillAmount(value);
    timerImage->SetColor(CalculateColor(value));
}

void MonsterColorTimer::SetSpeed(float speed) const {
    if (timerAnimator) timerAnimator->SetSpeed(speed);
}

Color MonsterColorTimer::CalculateColor(float value) const {
    const struct {
        float From, To;
        const Color &Before, &After;
    } steps[] = {{0.5f, 0.65f, color1, color2}, {0.65f, 0.75f, color2, color3}, {0.75f, 1, color3, color4}};
    // The first step that reaches the value is used, so the steps must stay in rising order. For
    // 0.7 it is the second: (0.7 - 0.65) / 0.1 = 0.5, halfway from color2 to color3. Below 0.5,
    // the clamp keeps color1.
    for (const auto& step : steps)
        if (value <= step.To)
            return Lerp(step.Before, step.After, std::clamp((value - step.From) / (step.To - step.From), 0.0f, 1.0f));
    return color4;
}

// True during the two alert animations, which must not be paused.
bool MonsterColorTimer::IsAlerting() const {
    // Needs an animator, so OnUpdate calls this after its own check for null.
    const Shared<AnimationClip> clip = timerAnimator->CurrentClip();
    return clip &&
           (clip->Name() == "PuzzleMonsterGaugeAlert_MoveGo" || clip->Name() == "PuzzleMonsterGaugeAlert_MoveBack");
}

void MonsterColorTimer::OnUpdate() {
    // Stores the value for the next frame while comparing it with the last one. Any change sets
    // the time back to 0.
    timerStopTime = colorValue == std::exchange(prevColorValue, colorValue) ? timerStopTime + Time::Delta() : 0;
    if (!timerAnimator) return;
    // A full gauge keeps its animation running, and so does one whose Active flag is off.
    const bool isFrozen = timerStopTime >= timerStopThreshold && colorValue < 1 && timerAnimator->GetFlag("Active");
    SetSpeed(isFrozen && !IsAlerting() ? 0.0f : 1.0f);
}
