#include "save/puzzle/PlayedStage.h"

#include "core/Hooks.h"
#include "save/UserData.h"
#include "save/player/PlayerMasterQuestData.h"

namespace Data::PlayedStage {

int32_t PlayCount() {
    const User::Player& player = *UserData::Instance()->mPlayer;
    const User::Player::MasterQuestData& quest = *player.MasterQuestSaveData;
    if (GetHooks().IsMasterQuestStage())
        return quest.CurrentMasterQuestID == quest.LastMasterQuestID ? quest.StatsPlayCount : 0;
    return player.mCurrentStageID == player.mLastStageID ? player.mStatsPlayCnt : 0;
}

bool IsFirstTry() {
    const User::Player& player = *UserData::Instance()->mPlayer;
    const User::Player::MasterQuestData& quest = *player.MasterQuestSaveData;
    if (GetHooks().IsMasterQuestStage()) return quest.StatsPlayCount <= 0 && quest.LosePlayCount <= 0;
    return player.mStatsPlayCnt <= 0 && player.mLosePlayCnt <= 0;
}

} // namespace Data::PlayedStage
