/*
 * Describes the event's levels and looks them up. MaxLevel goes by the level field of the rows, in
 * whatever order they are.
 */
#include "design/events/EventPowerUpData.h"

DESCRIBE(EventPowerUpData::LevelInfo, FIELD(level), FIELD(win), FIELD(boosters));
DESCRIBE(EventPowerUpData, FIELD(motifId), FIELD(popupAddress), FIELD(titleKey), FIELD(descriptionKey),
         FIELD(penaltyType), FIELD(levelTable));

int32_t EventPowerUpData::MaxLevel() const {
    int32_t highest = -1;
    for (const Shared<LevelInfo>& info : levelTable) highest = std::max(highest, info->level);
    return highest;
}

// Goes by position, so the rows must run from level 1 without gaps. With three rows, 3 gives the
// last one and 4 gives null.
Shared<EventPowerUpData::LevelInfo> EventPowerUpData::GetLevelInfo(int32_t level) const {
    return level >= 1 && level <= levelTable.Count() ? levelTable[level - 1] : nullptr;
}
