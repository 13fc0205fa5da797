#pragma once

#include "engine/async/Callback.h"
#include "engine/input/Touch.h"

namespace engine {

// Tells what one finger does, event by event, while it is enabled; all with the position. A finger that is down when it
// is enabled starts then, and one that is down when it is disabled is cancelled.
//     InputAction m_Touch0{0};
//     m_Touch0.OnPerformed.Append(this, [this](Vector2 at) { Record(at); });
class InputAction {
public:
    explicit InputAction(int finger) : m_Finger(finger) {}
    ~InputAction();
    InputAction(const InputAction&) = delete;
    InputAction& operator=(const InputAction&) = delete;

    Callback<Vector2> OnStarted;   // the finger touches the screen
    Callback<Vector2> OnPerformed; // then, and whenever it moves
    Callback<Vector2> OnCancelled; // it is lifted, or the touch is cancelled

    int Finger() const { return m_Finger; }
    bool IsEnabled() const { return m_Enabled; }
    void SetEnabled(bool enabled);

    // For Input: the finger did this.
    static void Tell(int finger, TouchPhase phase, Vector2 at);

private:
    const int m_Finger;
    bool m_Enabled = false;
};

} // namespace engine
