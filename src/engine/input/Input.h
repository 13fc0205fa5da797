#pragma once

#include "engine/input/KeyPress.h"
#include "engine/input/Touch.h"
#include "engine/values/List.h"
#include "engine/values/Rect.h"

namespace engine {

// The input of the current frame: touches and keys.
class Input {
public:
    // All touches, oldest first. A touch that has ended is listed for one more frame, as Ended or Canceled.
    static const List<Touch>& Touches();
    // Returns the touch of this finger, or null.
    static const Touch* FindTouch(int finger);

    static bool WasPressed(Key key);
    static bool IsHeld(Key key);
    // True if the back key was pressed. An open text field consumes the key.
    static bool BackPressed();
    static const List<KeyPress>& Keys();
    // How far the mouse wheel was turned; positive is up. It replaces the pinch gesture.
    static float WheelTurn();
    static Vector2 WheelPlace(); // position of the mouse at that time

    // Text fields call this to receive text, with their place on the screen. An empty area ends it.
    static void SetTextArea(const Rect& area);
    static const Rect& TextArea();
    // Text that an input method is composing, and that isn't committed yet.
    static const Text& Composition();

    // Events from the window and the test driver, which count from the next frame on. A touch lasts at least one frame,
    // so that quick taps aren't missed.
    static void Press(int finger, Vector2 at);
    static void Move(int finger, Vector2 at);
    static void Release(int finger);
    static void Cancel(int finger);
    static void CancelAll();
    static void PressKey(Key key, bool withShift = false); // called repeatedly while the key is held
    static void ReleaseKey(Key key);
    static void Type(Text text);
    static void Compose(Text text);
    static void TurnWheel(float steps, Vector2 at);
};

} // namespace engine
