#pragma once

#include "core/Prelude.h"
#include "engine/async/Routine.h"

class MewkinBaseController;

// Something that a cat does now and then, and for how long.
struct HostAction {
    Text AnimeName = "";
    int32_t probability = 0; // chance that it is played in its turn, from 0 to 99
    float time = 0;

    bool IsDrawn() const;
    // Plays the actions in turns, as long as the cat exists.
    static Routine PlayInTurns(Ref<MewkinBaseController> who, List<HostAction> actions);
    // Plays each action once at most.
    static Routine PlayOnce(Ref<MewkinBaseController> who, List<HostAction> actions);
    DESCRIBED(HostAction);
};
