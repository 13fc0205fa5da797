/*
 * Reads the contest's boosts from numbered arguments of the manifest, turning minutes into
 * seconds.
 */
#include "design/events/EventEatingContestManifest.h"

#include "engine/text/Parse.h"

DESCRIBE(EventEatingContestManifest, BASE(EventManifest));

EventEatingContestManifest::EatingBoostInfo EventEatingContestManifest::GetReBoostInfo() const {
    return {.Rate = ParseOr(Argument(3), 1), .Duration = ParseOr(Argument(2), 60) * 60};
}

// If the arguments give no numbers, the rate is 1, the duration 60 * 60 = 3600 seconds and the
// wait 360 * 60 = 21600.
EventEatingContestManifest::EatingBoostInfo EventEatingContestManifest::GetAutoBoostInfo() const {
    return {.Rate = ParseOr(Argument(6), 1),
            .Duration = ParseOr(Argument(5), 60) * 60,
            .CoolDownTime = ParseOr(Argument(4), 360) * 60};
}
