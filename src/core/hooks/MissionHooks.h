#pragma once

#include "core/hooks/Hook.h"

struct MissionDatas;

// The missions.
namespace MissionHooks {

// The missions of the group, if they are the daily ones; none for others.
inline Hook<Shared<MissionDatas>(int32_t groupId)> DailyMissions;
// The player has cleared every mission of the group. False for a group that is not loaded.
inline Hook<bool(int32_t groupId)> IsMissionGroupCleared;
// The player is looking at the missions of the day.
inline Hook<bool()> IsDailyScreenOpen;

} // namespace MissionHooks
