#pragma once

#include <cstdint>

// The id of a mission tells its type and group: 1001005 is the 5th of group 1001, which is the first of type 1.
namespace MissionIDHelper {

inline int32_t GetGroupID(int32_t missionid) { return missionid / 1000; }
inline int32_t GetMissionType(int32_t missionid) { return missionid / 1'000'000; }

} // namespace MissionIDHelper
