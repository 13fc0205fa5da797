#pragma once

#include <cstdint>

// Unlocks achievements in the platform's games service, for won stages and for cats that the player has helped on the
// island.
namespace PlatformAchievements {

void WinStage(int32_t number);
void CatchUp(); // unlocks achievements that couldn't be unlocked when they were earned

} // namespace PlatformAchievements
