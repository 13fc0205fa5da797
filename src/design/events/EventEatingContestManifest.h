#pragma once

#include "design/events/EventManifest.h"

struct EventEatingContestManifest : EventManifest {
    // A boost of the contest. The times are in seconds.
    struct EatingBoostInfo {
        int32_t Rate = 0;
        int32_t Duration = 0;
        int32_t CoolDownTime = 0; // time until the next automatic boost
    };

    EatingBoostInfo GetReBoostInfo() const; // for boosts that the player starts
    EatingBoostInfo GetAutoBoostInfo() const;
    DESCRIBED(EventEatingContestManifest);
};
