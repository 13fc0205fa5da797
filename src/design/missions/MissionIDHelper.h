#pragma once

#include <cstdint>

// Splits the ids of missions into type and group: 1001005 is the 5th mission of group 1001, which is the first group of
// type 1.
namespace MissionIDHelper {

inline int32_t GetGroupID(int32_t missionid) { return missionid / 1000; }
inline int32_t GetMissionType(int32_t missionid) { return missionid / 1'000'000; }

} // namespace MissionIDHelper
