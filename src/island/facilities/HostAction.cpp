/*
 * Plays animations from a list in its order, each only if chance allows it, either once through or
 * round after round.
 */
#include "island/facilities/HostAction.h"

#include "engine/values/Random.h"
#include "island/companions/MewkinBaseController.h"
#include "island/facilities/FacilityMoves.h"

DESCRIBE(HostAction, FIELD(AnimeName), FIELD(probability), FIELD(time));

// With 30, the numbers from 0 to 29 pass; with 0, none does.
bool HostAction::IsDrawn() const { return Random::Range(0, 99) < probability; }

Routine HostAction::PlayOnce(Ref<MewkinBaseController> who, List<HostAction> actions) {
    constexpr float SecondsToFade = 0.3f;
    for (const HostAction& action : actions) {
        if (!action.IsDrawn()) continue;
        FacilityMoves::Fade(who, action.AnimeName, SecondsToFade);
        // The fade isn't awaited, so this time counts from its beginning.
        co_await Seconds(action.time);
    }
}

// If no action of a round was drawn, the next round begins in the next frame.
Routine HostAction::PlayInTurns(Ref<MewkinBaseController> who, List<HostAction> actions) {
    constexpr float SecondsToFade = 0.4f;
    while (who) {
        for (const HostAction& action : actions) {
            if (!action.IsDrawn()) continue;
            FacilityMoves::Fade(who, action.AnimeName, SecondsToFade);
            co_await Seconds(action.time);
        }
        // Without this wait, rounds in which nothing is drawn would follow each other without a
        // pause and stop the game.
        co_await Seconds(0);
    }
}
