/*
 * Classifies stages by type, event and field. EventType is numbered differently from
 * Define::Schedule::EVENTTYPE, so convert between them by name, not by a cast.
 */
#pragma once

#include "core/Prelude.h"
#include "engine/describe/Enum.h"

// Types of stages.
namespace Define::Stage {

ENUM(StageType, int32_t, None, Normal, EndContents, Event, Sub, Repel, Boss, Emergency);
ENUM(EventType, int32_t, None, SeasonPassES, Bingo, CoopMonsterBattleES, SearchEvent, BeginnerEvent, FashionFortune,
     SeasonPassNS, CoopMonsterBattleNS, EmergencyQuest);
ENUM(FieldType, int32_t, Normal, Desert, SnowField, LavaTube);

} // namespace Define::Stage
