/*
 * Unlocks achievements by comparing progress with two tables of thresholds. WinStage handles the
 * one stage that was just won, while CatchUp goes by the saved progress.
 */
#include "puzzle/stage/PlatformAchievements.h"

#include "app/GameMain.h"
#include "core/hooks/IslandHooks.h"
#include "design/puzzle/StageIDHelper.h"
#include "engine/files/Setting.h"
#include "save/UserData.h"
#include "save/player/Player.h"

namespace {

struct Row {
    int32_t From;
    Setting Achievement;
};

const Row s_OfStages[] = {{1, Setting("Achievements.Stage1")},
                          {50, Setting("Achievements.Stage50")},
                          {100, Setting("Achievements.Stage100")},
                          {150, Setting("Achievements.Stage150")},
                          {200, Setting("Achievements.Stage200")}};
const Row s_OfCats[] = {{1, Setting("Achievements.Cats1")},
                        {3, Setting("Achievements.Cats3")},
                        {5, Setting("Achievements.Cats5")},
                        {7, Setting("Achievements.Cats7")},
                        {10, Setting("Achievements.Cats10")}};

// Unlocks every row that has been reached: 120 unlocks those from 1, 50 and 100, and 0 unlocks
// none.
void UnlockUpTo(int32_t reached, std::span<const Row> rows) {
    for (const auto& [from, achievement] : rows)
        if (reached >= from) GameMain::GPGSUnlockAchievement(achievement.Get());
}

} // namespace

void PlatformAchievements::WinStage(int32_t number) {
    // Needs the exact number, so winning stage 51 unlocks nothing.
    for (const auto& [from, achievement] : s_OfStages)
        if (number == from) GameMain::GPGSUnlockAchievement(achievement.Get());
}

void PlatformAchievements::CatchUp() {
    const int32_t stage = Data::UserData::Instance()->mPlayer->mLatestClearStageID;
    // The table is compared with display numbers, so the saved id is converted first. If no stage
    // has been won, 0 matches no row.
    UnlockUpTo(stage > 0 ? StageIDHelper::StageIDToDisplayID(stage) : 0, s_OfStages);
    UnlockUpTo(IslandHooks::SavedMewkinCount().ValueOr(0), s_OfCats);
}
