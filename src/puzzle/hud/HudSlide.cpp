/*
 * Moves an element between the centre of its parent and a place outside of the window, with a
 * tween or at once. One callback can wait at a time: Display first finishes the previous movement
 * for its caller, then stores the new callback.
 */
#include "puzzle/hud/HudSlide.h"

#include "engine/tween/TransformTweens.h"
#include "engine/tween/Tweens.h"

COMPONENT(HudSlide, FIELD(Out), FIELD(TallOut), FIELD(Speed));

// Uses real time, since it also slides out from the menu of a paused game.
void HudSlide::Display(bool isShown, const Callback<>& finished) {
    constexpr float Seconds = 0.5f;
    KillTweens(GetTransform());
    Finish();
    m_IsShown = isShown;
    m_Finished = finished;
    // An inactive element jumps to its goal, and Place also calls the callback that was just
    // stored.
    if (!GetSceneObject()->IsActiveInHierarchy()) return Place(isShown);
    TweenAnchoredPosition(GetSceneObject()->GetRect(), Goal(), Seconds)
        .SetEase(Speed)
        .SetClock(Clock::Real)
        .OnComplete(this, &HudSlide::Finish);
}

void HudSlide::Place(bool isShown) {
    KillTweens(GetTransform());
    m_IsShown = isShown;
    // Goal depends on m_IsShown, which therefore has to be set before.
    GetTransform()->AsRect()->SetAnchoredPosition(Goal());
    Finish();
}

void HudSlide::SetTall(bool isTall) {
    m_IsTall = isTall;
    // A shown element has the same goal in both kinds of window. A hidden one moves to its other
    // place, which also cuts short a slide that is still on its way out.
    if (!m_IsShown) Place(false);
}

// Emptied before the call, since the callback may start a new movement and store its own.
void HudSlide::Finish() { std::exchange(m_Finished, {})(); }
