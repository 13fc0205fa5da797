/*
 * Moves a range towards 0 or 1 and hands each value to the IFade components on the same object.
 * FadeTo stores the goal and the action, Run steps once per frame, and End sets the exact goal and
 * calls the action, also when the object is disabled midway.
 */
#include "ui/effects/Fade.h"

#include "engine/async/Wait.h"
#include "engine/frame/Time.h"
#include "ui/effects/IFade.h"

#include <cmath>

COMPONENT(Fade, FIELD_AS(cutoutRange, "Range"));

Routine Fade::FadeTo(float goal, float time, Callback<> action) {
    StopRoutines();
    m_Goal = goal;
    m_Action = std::move(action);
    m_IsRunning = true;
    if (IsOn()) return StartRoutine(Run(time));
    End();
    return {};
}

// Runs in real time, since the game may be paused while the screen is covered.
Routine Fade::Run(float time) {
    // Only the remaining way takes time: from 0.25 to 1 with a time of 2 lasts 1.5 seconds.
    const double end = Time::UnscaledSeconds() + time * std::abs(m_Goal - cutoutRange);
    for (double left = end - Time::UnscaledSeconds(); left > 0; left = end - Time::UnscaledSeconds()) {
        // For goal 1 this is 1 - left / time, for goal 0 it is left / time.
        Show(std::abs(m_Goal - static_cast<float>(left) / time));
        co_await EndOfFrame();
    }
    End();
}

void Fade::Show(float range) {
    cutoutRange = range;
    for (const Ref<Component>& each : GetSceneObject()->Components())
        if (auto* display = dynamic_cast<IFade*>(&*each)) display->SetRange(range);
}

void Fade::End() {
    m_IsRunning = false;
    Show(m_Goal);
    // The action is taken out before the call, so that a fade it starts can store its own.
    std::exchange(m_Action, {})();
}

void Fade::OnDisable() {
    if (m_IsRunning) End();
}
