#pragma once

#include "core/Prelude.h"
#include "engine/async/Routine.h"

class MewkinBaseController;

// Something that a cat does at times, and for how long.
struct HostAction {
    Text AnimeName = "";
    int32_t probability = 0; // of 99, when its turn comes
    float time = 0;

    bool IsDrawn() const;
    // One after the other, round and round, as long as the cat is there.
    static Routine PlayInTurns(Ref<MewkinBaseController> who, List<HostAction> actions);
    // Each once at most.
    static Routine PlayOnce(Ref<MewkinBaseController> who, List<HostAction> actions);
    DESCRIBED(HostAction);
};
