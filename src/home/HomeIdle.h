#pragma once

#include "home/HomeGame.h"

// What goes on while the home rests and the player may act.
class HomeIdle : public HomeConcern {
public:
    using HomeConcern::HomeConcern;

    void IdleWait();

    // Tickets and limited quests, when their time has come.
    static void RefillDailyCounts();

private:
    bool HasNewLink() const;
    static void ForgetEvents();
    static void EndTimes(); // in which the player had lives or a booster without end
};
