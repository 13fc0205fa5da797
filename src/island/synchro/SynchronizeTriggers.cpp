/*
 * Both checks store the new reading while comparing it with the old, so a change fires once.
 */
#include "island/synchro/SynchronizeTriggers.h"

bool SynchronizeNumTrigger::Check() {
    const int32_t now = check();
    return std::exchange(Num, now) != now;
}

bool SynchronizeParentTrigger::Check() {
    const bool wasPlaying = std::exchange(isSync, IsParentPlay && IsParentPlay());
    return isSync && !wasPlaying;
}
