#pragma once

#include "core/Prelude.h"
#include "engine/values/Vector2.h"

// The second half of a double tap does only what its first half has done: it presses nothing that has come under the
// finger since, and nothing that means something else by now. Buttons see to the first by themselves. One that stays
// where it is, and does something new from now on, says so when it is tapped:
//     if (m_Selected != box) { Select(box); return DoubleTap::HasNewMeaning(); }
class DoubleTap {
public:
    // In seconds that the player could see: a slow machine takes both halves with a long frame between them.
    static constexpr double Longest = 0.5;

    // A button, or whoever else, has taken a tap there, in pixels of the screen.
    static void Begin(Vector2 place, const void* taker);
    static bool IsSecondHalf(Vector2 place, const void* taker = nullptr);
    static void HasNewMeaning();
};
