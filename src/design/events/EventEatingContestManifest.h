#pragma once

#include "design/events/EventManifest.h"

struct EventEatingContestManifest : EventManifest {
    // Times in seconds.
    struct EatingBoostInfo {
        int32_t Rate = 0;
        int32_t Duration = 0;
        int32_t CoolDownTime = 0; // until the game boosts again by itself
    };

    EatingBoostInfo GetReBoostInfo() const; // for players who ask for it
    EatingBoostInfo GetAutoBoostInfo() const;
    DESCRIBED(EventEatingContestManifest);
};
