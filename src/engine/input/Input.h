#pragma once

#include "engine/input/KeyPress.h"
#include "engine/input/Touch.h"
#include "engine/values/List.h"
#include "engine/values/Rect.h"

namespace engine {

// What the player does in this frame with the screen and the keys.
class Input {
public:
    // The oldest first. One that is over shows once more, as Ended or Canceled.
    static const List<Touch>& Touches();
    // None when the finger does not touch the screen.
    static const Touch* FindTouch(int finger);

    static bool WasPressed(Key key);
    static bool IsHeld(Key key);
    // An open text field keeps the back key for itself.
    static bool BackPressed();
    static const List<KeyPress>& Keys();
    // How far the mouse wheel was turned, up is positive: a pinch with one hand.
    static float WheelTurn();
    static Vector2 WheelPlace(); // where the mouse was

    // Text fields say that they want to be typed into, and where on the screen they are; an empty area ends it.
    static void SetTextArea(const Rect& area);
    static const Rect& TextArea();
    // What is being composed of several key presses and not typed yet.
    static const Text& Composition();

    // What the window and the test driver have to say; it counts from the next frame on. A touch lasts for a frame at
    // least, so that nobody misses a quick one.
    static void Press(int finger, Vector2 at);
    static void Move(int finger, Vector2 at);
    static void Release(int finger);
    static void Cancel(int finger);
    static void CancelAll();
    static void PressKey(Key key, bool withShift = false); // again and again while it is held
    static void ReleaseKey(Key key);
    static void Type(Text text);
    static void Compose(Text text);
    static void TurnWheel(float steps, Vector2 at);
};

} // namespace engine
