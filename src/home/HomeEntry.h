#pragma once

#include "engine/async/Callback.h"
#include "home/HomeGame.h"

// Decides what the player sees next whenever the home comes to rest: the first screen in the table of
// HomeEntrySteps.cpp that is due. Each screen returns here when it closes, so the player sees them one by one, in the
// order of the table. When none is left, the player may act.
class HomeEntry : public HomeConcern {
public:
    using HomeConcern::HomeConcern;

    Callback<> mOnEnterCB;       // called whenever the home looks for the next screen
    int32_t mOnEnterCnt = 0;     // how often the home has looked for the next screen since it was built
    bool mCanReviewPopup = true; // false once a screen with the rule Interrupts was shown

    void WaitFadeIn();
    void OnEnter();

    // Returns the first state that is due and for which canShow returns true, or Idle. Also runs the steps before it
    // that only update something.
    STATE FindNext(const std::function<bool(STATE)>& canShow);
    // Skips this state from now on, because its screen has failed and would fail again.
    void PassOver(STATE state) { m_Failed.Add(state); }

    // True until the player has finished the first step of the island, which comes before everything else.
    static bool IsFirstPlay();

private:
    void Finish();

    List<STATE> m_Failed = List<STATE>::Empty();
    // True during the quiet time after the comeback bonus, in which steps with the rule CanWait are skipped.
    bool m_IsHeld = false;
};
