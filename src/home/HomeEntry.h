#pragma once

#include "engine/async/Callback.h"
#include "home/HomeGame.h"

// Decides what the player meets next whenever the home comes to rest: the first that is due in the table of
// HomeEntrySteps.cpp. Each screen comes back here when it has closed, so the player meets them one by one, in the order
// of the table, and may act when none is left.
class HomeEntry : public HomeConcern {
public:
    using HomeConcern::HomeConcern;

    Callback<> mOnEnterCB;       // each time
    int32_t mOnEnterCnt = 0;     // since the home was built
    bool mCanReviewPopup = true; // nothing has interrupted the player since then

    void WaitFadeIn();
    void OnEnter();

    // The first that is due and can be shown, with what is done on the way there.
    STATE FindNext(const std::function<bool(STATE)>& canShow);
    // It has failed, and would do so again and again.
    void PassOver(STATE state) { m_Failed.Add(state); }

    // The island's first steps come before everything else.
    static bool IsFirstPlay();

private:
    void Finish();

    List<STATE> m_Failed = List<STATE>::Empty();
    bool m_IsHeld = false; // the bonus for coming back leaves the player in peace for some time
};
