/*
 * Tells about the stage being played, whether it belongs to the map or to the master quest. The
 * session's context decides which of the two sets of counts is read, while the number and the
 * difficulty come from the stage in the context itself.
 */
#include "save/puzzle/PlayedStage.h"

#include "design/puzzle/PuzzleStageData.h"
#include "design/puzzle/StageDatas.h"
#include "save/UserData.h"
#include "save/player/PlayerMasterQuestData.h"
#include "session/StageContext.h"

namespace Data::PlayedStage {

int32_t PlayCount() {
    const User::Player& player = *UserData::Instance()->mPlayer;
    const User::Player::MasterQuestData& quest = *player.MasterQuestSaveData;
    if (GetStageContext().IsMasterQuestStage)
        return quest.CurrentMasterQuestID == quest.LastMasterQuestID ? quest.StatsPlayCount : 0;
    // The counts belong to the last stage id, so they mean nothing for the current stage until the
    // two ids agree.
    return player.mCurrentStageID == player.mLastStageID ? player.mStatsPlayCnt : 0;
}

bool IsFirstTry() {
    const User::Player& player = *UserData::Instance()->mPlayer;
    const User::Player::MasterQuestData& quest = *player.MasterQuestSaveData;
    if (GetStageContext().IsMasterQuestStage) return quest.StatsPlayCount <= 0 && quest.LosePlayCount <= 0;
    return player.mStatsPlayCnt <= 0 && player.mLosePlayCnt <= 0;
}

int32_t Number() {
    const Shared<Stage> stage = GetStageContext().mStage;
    // Without a stage in the context the number is 0, and IsHard returns false.
    return stage ? stage->displayid : 0;
}

bool IsHard() {
    const Shared<PuzzleStageData> stage = GetStageContext().mPuzzleStageParData;
    return stage && stage->Difficulty == PuzzleStageData::eDifficluty::HARD;
}

} // namespace Data::PlayedStage
