#pragma once

#include <cstdint>

// What the platform's games service honours: stages that are won, and cats that are helped on the island.
namespace PlatformAchievements {

void WinStage(int32_t number);
void CatchUp(); // on what could not be unlocked when it was earned

} // namespace PlatformAchievements
