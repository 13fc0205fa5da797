#pragma once

#include "core/Prelude.h"
#include "engine/values/Vector2.h"

// The player's touch and back key. They stay the same during a frame. If several fingers touch the screen, only the
// latest one counts; use Input for the others.
//     if (GetGameInput().mTouchUpTrg) Choose(GetGameInput().mTouchPos);
struct GameInput {
    bool mInputEnable = true;   // false disables all touches and the back key
    bool mBackKeyEnable = true; // false while a tutorial disables the back key

    bool mTouchCnd = false;                          // true while the finger is on the screen
    bool mTouchDownTrg = false, mTouchUpTrg = false; // true in the frame in which the touch begins or ends
    bool mTouchWasDrag = false;                      // the touch has moved further than by accident
    Vector2 mTouchPos, mTouchPosOld;                 // in this and the previous frame, in pixels

    // Set when the game returns from the background while the offer to continue is open. The touch that brought the
    // game back could buy the offer by accident. So a purchase waits for ContinueBlockTime, and is cancelled if this
    // has been set.
    bool IsContinueBlock = false;
    static constexpr float ContinueBlockTime = 0.1f;

    // True if the back key was pressed in this frame. During a change of the game's state, only dialogs about the
    // connection react to the key.
    bool BackKeyTrg() const;
    bool BackKeyTrgStoryDemo() const { return mBackKeyTrg; } // ignores changes of state and mBackKeyEnable

    void Read();

private:
    int m_Finger = -1;
    bool mBackKeyTrg = false;
};

GameInput& GetGameInput();
