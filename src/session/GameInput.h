#pragma once

#include "core/Prelude.h"
#include "engine/values/Vector2.h"

// The player's touch and back key, the same for everyone within a frame. The touch is that of the finger that came
// last, whatever else rests on the screen. Whoever follows several fingers asks Input.
//     if (GetGameInput().mTouchUpTrg) Choose(GetGameInput().mTouchPos);
struct GameInput {
    bool mInputEnable = true;   // without it nothing is touched or pressed, for anyone
    bool mBackKeyEnable = true; // tutorials switch it off

    bool mTouchCnd = false;                          // it is on the screen
    bool mTouchDownTrg = false, mTouchUpTrg = false; // since this frame
    bool mTouchWasDrag = false;                      // the touch has moved further than a finger trembles
    Vector2 mTouchPos, mTouchPosOld;                 // in this frame and the one before, in pixels

    // The continue offer was there when the game came back from the background. What the player taps first then was
    // not meant for it, so it waits for this long, and buys nothing if the mark is still set.
    bool IsContinueBlock = false;
    static constexpr float ContinueBlockTime = 0.1f;

    // The back key was pressed in this frame. While the game changes its state only dialogs about the connection hear
    // of it.
    bool BackKeyTrg() const;
    bool BackKeyTrgStoryDemo() const { return mBackKeyTrg; } // whatever the game is doing

    void Read();

private:
    int m_Finger = -1;
    bool mBackKeyTrg = false;
};

GameInput& GetGameInput();
