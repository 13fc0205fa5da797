#pragma once

#include "home/HomeGame.h"

// Runs while the home rests and the player may act.
class HomeIdle : public HomeConcern {
public:
    using HomeConcern::HomeConcern;

    void IdleWait();

    // Refills tickets and the daily limits of sub-quests if they are due.
    static void RefillDailyCounts();

private:
    bool HasNewLink() const;
    void ForgetEvents();
    static void EndTimes(); // ends endless hearts and boosters whose time is over

    bool m_HasSettled = false; // tried at most once per visit, since it may need a download
};
