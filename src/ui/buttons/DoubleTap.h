#pragma once

#include "core/Prelude.h"
#include "engine/values/Vector2.h"

// Keeps the second half of a double tap from pressing something else: a button that has appeared under the finger since
// the first half, or one whose meaning has changed. Buttons register their taps themselves. If a button stays in place
// but will do something else from now on, its handler must say so:
//     if (m_Selected != box) { Select(box); return DoubleTap::HasNewMeaning(); }
class DoubleTap {
public:
    // The longest time between two halves. It is counted in frame time, so that a slow machine doesn't separate them by
    // a long frame.
    static constexpr double Longest = 0.5;

    // Registers a tap at this place, in screen pixels. The taker is the button or other object that has handled it.
    static void Begin(Vector2 place, const void* taker);
    static bool IsSecondHalf(Vector2 place, const void* taker = nullptr);
    static void HasNewMeaning();
};
