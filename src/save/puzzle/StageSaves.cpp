/*
 * Keeps the player's result for each stage and updates it when a stage is played or won. TableOf
 * chooses between a saved dictionary and a temporary one, and the methods that get or set a stage
 * go through it. A play also raises the counters of the player or the master quest, those of the
 * ranking, and those of running events.
 */
#include "save/puzzle/StageSaves.h"

#include "core/define/Stage.h"
#include "events/RunningEvents.h"
#include "save/MakeMissing.h"
#include "save/TimeMarks.h"
#include "save/UserData.h"
#include "save/missions/SubQuest.h"
#include "save/player/Player.h"
#include "save/player/PlayerMasterQuestData.h"
#include "save/puzzle/StageKind.h"
#include "session/StageContext.h"

namespace Data::User {

DESCRIBE(StageSaves::StageSave, POSITIONAL, FIELD(mPuzzleStage));
DESCRIBE(StageSaves, POSITIONAL, FIELD(version), FIELD(mSaveTimeStamp, Past), FIELD(mStageSaveDict),
         FIELD(mFileCheckFlag));

void StageSaves::AfterRead() {
    MakeMissing(mStageSaveDict);
    // Other methods use the entries of this dictionary without checking them, so none may stay
    // null.
    for (auto& [id, save] : mStageSaveDict) MakeMissing(save);
}

StageSaves::Table& StageSaves::TableOf(int32_t stageId) {
    // The temporary dictionary isn't among the described fields, so its results don't get into the
    // save.
    return IsStageKept(stageId) ? mStageSaveDict : mStageSaveTempDict;
}

Shared<StageSaves::StageSave> StageSaves::GetStageSave(int32_t stageId) {
    // Looking up an unknown stage adds an entry for it, so don't call this while going through the
    // same dictionary.
    Shared<StageSave>& save = TableOf(stageId).GetOrAdd(stageId);
    MakeMissing(save);
    if (save->mPuzzleStage) save->mPuzzleStage->m_StageId = stageId;
    return save;
}

void StageSaves::SetStageSave(int32_t stageId, const Shared<StageSave>& save) {
    TableOf(stageId).Put(stageId, save);
    // Called for its side effects: it replaces a null save and gives the result the id of its new
    // place.
    GetStageSave(stageId);
}

List<Shared<StageSaves::StageSave>> StageSaves::GetExistCityStageSaves(int32_t cityId) const {
    auto saves = List<Shared<StageSave>>::Empty();
    for (const auto& [id, save] : mStageSaveDict)
        if (StageIDHelper::IsCityStageID(id, cityId)) saves.Add(save);
    return saves;
}

void StageSaves::SetPuzzleStagePlay(int32_t stageId) {
    using Define::Stage::StageType;
    using Status = StageSave::PuzzleStageSave::PUZZLESTAGESTATUS;
    const auto result = GetPuzzleStageSave(stageId);
    if (!result) return;
    result->AddPlayCount();
    // A stage that has been won stays won when it is played again.
    if (!result->IsClear()) result->SetStatus(Status::PLAYED);

    Player& player = *UserData::Instance()->mPlayer;
    Player::MasterQuestData& masterQuest = *player.MasterQuestSaveData;
    StageType type = GetStageContext().mStageType;
    if (GetStageContext().IsMasterQuestStage) {
        // Stages of the master quest are counted as a type of their own, whatever type the context
        // names.
        type = StageType::EndContents;
        ++masterQuest.TotalPlayNum;
        masterQuest.AddCurrentRankingMasterPlayNum(1);
    } else {
        ++player.mTotalPlayNum;
        if (type == StageType::Normal) masterQuest.AddCurrentRankingNormalPlayNum(1);
        else masterQuest.AddCurrentRankingOtherPlayNum(1);
    }
    RunningEvents::CountPlay(type);
}

bool StageSaves::SetPuzzleStageClear(int32_t stageId, int32_t score, int32_t star) {
    using Status = StageSave::PuzzleStageSave::PUZZLESTAGESTATUS;
    const auto result = GetPuzzleStageSave(stageId);
    if (!result) return false;
    // Must be determined before the score is set, or the comparison would fail. Score and stars
    // are kept separately: with 900 points and 2 stars saved, a win with 800 points and 3 stars
    // leaves 900 and 3, and returns false.
    const bool isBest = score > result->Score();
    if (isBest) result->SetScore(score);
    if (star > result->Star()) result->SetStar(star);

    // A win in a sub quest is recorded in the quest's current unit, and the status of the stage's
    // own result stays as it is.
    if (KindOfStage(stageId) == StageKind::SubQuest) {
        const auto quest = UserData::Instance()->mSubQuest->GetUnitPerSection(GetStageContext().SubQuestSectionId);
        if (quest) quest->UnitPerIndex->StageClear = true;
    } else if (!result->IsClear()) {
        result->SetStatus(Status::CLEAR);
    }
    return isBest;
}

} // namespace Data::User
