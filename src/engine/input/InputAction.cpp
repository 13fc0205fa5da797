#include "engine/input/InputAction.h"

#include "engine/input/Input.h"

namespace engine {

namespace {

std::vector<InputAction*>& Enabled() {
    static std::vector<InputAction*> actions;
    return actions;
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
        if (isDown) Tell(m_Finger, TouchPhase::Began, at);
    } else {
        std::erase(Enabled(), this);
        if (isDown) OnCancelled(at);
    }
}

void InputAction::Tell(int finger, TouchPhase phase, Vector2 at) {
    // Handlers may disable actions, including this one.
    for (InputAction* action : std::vector(Enabled())) {
        const auto isThere = [&] { return std::find(Enabled().begin(), Enabled().end(), action) != Enabled().end(); };
        if (!isThere() || action->m_Finger != finger) continue;
        if (phase == TouchPhase::Began) action->OnStarted(at);
        if (!isThere()) continue;
        const bool isOver = phase == TouchPhase::Ended || phase == TouchPhase::Canceled;
        (isOver ? action->OnCancelled : action->OnPerformed)(at);
    }
}

} // namespace engine
