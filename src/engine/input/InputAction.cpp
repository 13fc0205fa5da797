/*
 * Passes the touch events of a finger to the enabled actions for that finger. Enabled holds plain
 * pointers, which SetEnabled and the destructor maintain; since handlers may change this list at
 * any time, membership is checked again before an action is used.
 */
#include "engine/input/InputAction.h"

#include "engine/input/Input.h"

namespace engine {

namespace {

std::vector<InputAction*>& Enabled() {
    static std::vector<InputAction*> actions;
    return actions;
}

// Compares addresses without reading the action, which may already be destroyed.
bool IsThere(const InputAction* action) { return std::ranges::find(Enabled(), action) != Enabled().end(); }

// Handlers may disable or destroy actions, including this one.
void Report(InputAction* action, TouchPhase phase, Vector2 at) {
    if (phase == TouchPhase::Began) action->OnStarted(at);
    if (!IsThere(action)) return;
    const bool isOver = phase == TouchPhase::Ended || phase == TouchPhase::Canceled;
    (isOver ? action->OnCancelled : action->OnPerformed)(at);
}

} // namespace

InputAction::~InputAction() { std::erase(Enabled(), this); }

void InputAction::SetEnabled(bool enabled) {
    if (enabled == m_Enabled) return;
    m_Enabled = enabled;
    const Touch* touch = Input::FindTouch(m_Finger);
    const bool isDown = touch && touch->IsDown();
    const Vector2 at = isDown ? touch->Position : Vector2();
    if (enabled) {
        Enabled().push_back(this);
        if (isDown) Report(this, TouchPhase::Began, at);
    } else {
        // Removed before the handlers run, so that they find the action already disabled.
        std::erase(Enabled(), this);
        if (isDown) OnCancelled(at);
    }
}

void InputAction::Tell(int finger, TouchPhase phase, Vector2 at) {
    // Goes through a copy, because handlers may add or remove actions.
    for (InputAction* action : std::vector(Enabled()))
        if (IsThere(action) && action->m_Finger == finger) Report(action, phase, at);
}

} // namespace engine
