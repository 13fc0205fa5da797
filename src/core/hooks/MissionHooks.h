#pragma once

#include "core/hooks/Hook.h"

struct MissionDatas;

// Calls from other features to the missions.
namespace MissionHooks {

// Returns the missions of this group if it is the group of daily missions, or null.
inline Hook<Shared<MissionDatas>(int32_t groupId)> DailyMissions;
// True if the player has cleared every mission of the group. False if the group isn't loaded.
inline Hook<bool(int32_t groupId)> IsMissionGroupCleared;
// True while the screen with the daily missions is open.
inline Hook<bool()> IsDailyScreenOpen;

} // namespace MissionHooks
