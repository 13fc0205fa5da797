#pragma once

#include "engine/async/Callback.h"
#include "engine/input/Touch.h"

namespace engine {

// Reports the events of one finger with their positions, while it is enabled. A finger that is already down when the
// action is enabled starts then; one that is still down when it is disabled is cancelled.
//     InputAction m_Touch0{0};
//     m_Touch0.OnPerformed.Append(this, [this](Vector2 at) { Record(at); });
class InputAction {
public:
    explicit InputAction(int finger) : m_Finger(finger) {}
    ~InputAction();
    InputAction(const InputAction&) = delete;
    InputAction& operator=(const InputAction&) = delete;

    Callback<Vector2> OnStarted;   // the finger touches the screen
    Callback<Vector2> OnPerformed; // at the start, and at every movement
    Callback<Vector2> OnCancelled; // the finger was lifted, or the touch was cancelled

    int Finger() const { return m_Finger; }
    bool IsEnabled() const { return m_Enabled; }
    void SetEnabled(bool enabled);

    // Called by Input for each event of a finger.
    static void Tell(int finger, TouchPhase phase, Vector2 at);

private:
    const int m_Finger;
    bool m_Enabled = false;
};

} // namespace engine
