/*
 * Books a loss in the counters, the save and the logs, and takes part of it back if play goes on.
 * Book runs first and keeps in m_HadCostLife whether the stage had cost a life; TakeBack needs
 * that value and lowers the same counters by one. The type of the stage in GetStageContext()
 * decides which counters change, so it must be the same for both calls.
 */
#include "puzzle/stage/StageLoss.h"

#include "analytics/ActionLog.h"
#include "core/DateTimeUtil.h"
#include "core/define/Puzzle.h"
#include "design/puzzle/StageDatas.h"
#include "events/OstrelEngineManager.h"
#include "events/StageEvent.h"
#include "puzzle/boosters/PreBoosters.h"
#include "puzzle/results/FinishLogs.h"
#include "puzzle/stage/StageChance.h"
#include "puzzle/stage/StageScore.h"
#include "save/UserData.h"
#include "save/events/EventStageSave.h"
#include "save/items/Item.h"
#include "save/missions/SubQuest.h"
#include "save/player/OstrelEngineSaves.h"
#include "save/player/Player.h"
#include "save/player/PlayerMasterQuestData.h"
#include "save/puzzle/StageSaves.h"
#include "session/StageContext.h"

using Define::Stage::StageType;

namespace {

// Counts a loss and the play. by is 1 for a loss, or -1 to take it back.
void CountLoss(int32_t by) {
    const Shared<Data::UserData> data = Data::UserData::Instance();
    const StageContext& stage = GetStageContext();
    const auto count = [by](const auto& save) {
        if (!save) return;
        // The limit matters when a loss is taken back: a counter at 0 stays 0 instead of becoming
        // -1.
        save->StatsPlayCount = std::max(save->StatsPlayCount + by, 0);
        save->LosePlayCount = std::max(save->LosePlayCount + by, 0);
    };
    if (stage.IsMasterQuestStage) {
        count(data->mPlayer->MasterQuestSaveData);
        // Only booking a loss sets this to 0. Taking it back doesn't restore the earlier number.
        if (by > 0) data->mPlayer->MasterQuestSaveData->CurrentRankingMasterClearNum = 0;
    } else if (stage.mStageType == StageType::Normal) {
        data->mPlayer->mLosePlayCnt = std::max(data->mPlayer->mLosePlayCnt + by, 0);
    } else if (stage.mStageType == StageType::Event) {
        if (const StageEvent* event = StageEvent::Current()) count(event->Reached());
    } else if (stage.mStageType == StageType::Sub) {
        const auto section = data->mSubQuest->GetUnitPerSection(stage.SubQuestSectionId);
        const auto tour = data->mSubQuest->GetUnitPerMaterialTour(stage.SubQuestSectionId);
        if (!section && !tour) return;
        // The return above ensures that tour exists if section doesn't. If both exist, only the
        // section counts the play.
        int32_t& plays = section ? section->UnitPerIndex->StagePlayCount : tour->StagePlayCount;
        plays = std::max(plays + by, 0);
    }
}

FinishLogs::Result ResultOf(Define::Puzzle::RESULT result) {
    using RESULT = Define::Puzzle::RESULT;
    // Giving up and a loss by shuffling are tested first, so a Repel stage reports RepelLose only
    // for the remaining results.
    const bool isRepel = GetStageContext().mStageType == StageType::Repel;
    return result == RESULT::GIVEUP        ? FinishLogs::Result::GiveUp
           : result == RESULT::SHUFFLELOSE ? FinishLogs::Result::ShuffleLose
           : isRepel                       ? FinishLogs::Result::RepelLose
                                           : FinishLogs::Result::Lose;
}

} // namespace

void StageLoss::Book(Define::Puzzle::RESULT result) {
    const Shared<Data::UserData> data = Data::UserData::Instance();
    const Data::UserData::Together together; // saves all changes of the loss together
    const StageContext& stage = GetStageContext();
    Data::User::OstrelEngineSaves& help = *data->mOstrelEngineSaves;
    // Counts the loss only if at least mNo1Interval seconds have passed since mNo1LastExecuteTime.
    if (OstrelEngineManager::IsExist() && (DateTimeUtil::Now() - help.mNo1LastExecuteTime).TotalSeconds() >=
                                              OstrelEngineManager::Instance()->mNo1Interval)
        help.No1LoseCountUp();
    // Reads and clears the flag in one step, so that TakeBack can restore it. A second Book before
    // TakeBack would overwrite the kept value with false.
    m_HadCostLife = std::exchange(data->mItem->IsConsumeLifePlayingPuzzle, false);
    FinishLogs::LogMaterials(mPG.Score->m_GetMaterialDict);
    // Without a save for this stage, no boosters are given back and nothing is counted, but the
    // log of the lost game and the saving below still happen.
    if (stage.mStage && data->mStages->GetPuzzleStageSave(stage.mStage->stageid)) {
        mPG.PreStageBoosters->GiveBack();
        CountLoss(1);
        FinishLogs::NoteEndOfPlay(mPG);
        FinishLogs::SendFinish(mPG, ResultOf(result));
    }
    FinishLogs::WriteLog_GameEnd_Lose();
    ActionLog::SendStack();
    data->SaveAll();
}

void StageLoss::TakeBack() {
    CountLoss(-1);
    const Shared<Data::UserData> data = Data::UserData::Instance();
    data->mItem->IsConsumeLifePlayingPuzzle = m_HadCostLife;
    data->SaveAll();
}

void StageLoss::DropPrize() const {
    const StageType type = GetStageContext().mStageType;
    if (type != StageType::Normal && type != StageType::EndContents) return;
    // Other types of stage return above and keep their Id. The new value is saved at once with the
    // items.
    StageChance::Current().Id = -1;
    Data::UserData::Instance()->SaveItemData();
}
