/*
 * Decides whether a next stage can be offered after a win, and whether it is a hard one. IsOffered
 * looks at the kind of stage just played, in a fixed order: event, master quest, sub quest, then
 * city. HasEventNext and HasCityNext answer for the first and the last of these. IsOffered also
 * changes the StageContext on the way, so it is more than a query.
 */
#include "puzzle/results/NextStage.h"

#include "core/DateTimeUtil.h"
#include "core/define/Stage.h"
#include "design/events/EventBeginnerEventData.h"
#include "design/events/EventSeasonPassESData.h"
#include "design/missions/SubQuestData.h"
#include "design/puzzle/PuzzleStageData.h"
#include "design/puzzle/StageIDHelper.h"
#include "events/ScheduleManager.h"
#include "save/UserData.h"
#include "save/events/EventBeginnerEventSave.h"
#include "save/events/EventBingoSave.h"
#include "save/events/EventCoopMonsterBattleESSave.h"
#include "save/events/EventEmergencyQuestSave.h"
#include "save/events/EventSeasonPassESSave.h"
#include "save/missions/SubQuest.h"
#include "save/player/PlayerMasterQuestData.h"
#include "save/puzzle/StageSaves.h"
#include "session/StageContext.h"

namespace {

using Define::Stage::EventType;
using Define::Stage::StageType;

bool HasEventNext(EventType event) {
    const ScheduleManager& events = *ScheduleManager::Instance();
    const auto isRunning = [](const auto& data, const auto& save) {
        // The last second, with a remaining time of 0, still counts as running.
        return data && save && save->GetInvalidRemainTime() >= 0;
    };
    switch (event) {
        case EventType::SeasonPassES: {
            const auto data = events.mCurrentSchedule_SeasonPassESData;
            const auto save = events.mCurrentSave_SeasonPassES();
            // Once the points have reached the maximum, there is nothing left to play for.
            return isRunning(data, save) && save->CurrentSeasonPassPointTotal < data->GetNeedTokenTotalMax();
        }
        case EventType::Bingo: return isRunning(events.mCurrentSchedule_Bingo, events.mCurrentSave_Bingo());
        case EventType::CoopMonsterBattleES:
            return isRunning(events.mCurrentSchedule_CoopMonsterBattleESData,
                             events.mCurrentSave_CoopMonsterBattleES());
        case EventType::BeginnerEvent: {
            const auto data = events.mCurrentSchedule_BeginnerEventData;
            const auto save = events.mCurrentSave_BeginnerEvent();
            // The stage ID counts from 1, so with 10 stages in the list 10 is still offered and 11
            // isn't.
            return isRunning(data, save) && save->CurrentStageDispID <= data->StageDataList.Count();
        }
        default: return true;
    }
}

bool HasCityNext() {
    // After the last stage there is no next one.
    const Data::User::Player& player = *Data::UserData::Instance()->mPlayer;
    const int32_t last = player.mMaxStageDisplayID;
    // Looks at the highest stage reached, or at the current one if no highest is stored. If that
    // stage has no result yet or isn't cleared, it can itself be played next; if it is cleared,
    // nothing follows.
    const int32_t id = last > 0 ? StageIDHelper::DisplayIDToStageID(last) : player.mCurrentStageID;
    if (id < 1) return true;
    const auto result = Data::UserData::Instance()->mStages->GetPuzzleStageSave(id);
    return !result || !result->IsClear();
}

} // namespace

bool NextStage::IsOffered(bool isAwaitedOnIsland) {
    StageContext& stage = GetStageContext();
    const Data::UserData& save = *Data::UserData::Instance();
    // A monster has appeared in the master quest.
    constexpr int32_t InMasterQuest = 2;
    const auto monster = ScheduleManager::Instance()->mCurrentSave_EmergencyQuest();
    // This comes before the first return, so the stage is marked even if the player is awaited on
    // the island. The checks below then treat it as a master quest stage.
    if (stage.PuzzleEmergencyValidStage && monster && monster->StageType == InMasterQuest)
        stage.IsMasterQuestStage = true;
    if (isAwaitedOnIsland) return false;
    if (stage.mStageType == StageType::Event) return HasEventNext(stage.mEventType);
    if (stage.IsMasterQuestStage) return save.mPlayer->MasterQuestSaveData->InvalidAt >= DateTimeUtil::NowSeconds();
    // A LimitedTour also needs a play left in its count, even if the section is still open.
    if (stage.IsSubQuestStage)
        return save.mSubQuest->IsOpen(stage.SubQuestSectionId) && // false after the last stage of a chain
               (stage.SubQuestType != static_cast<int32_t>(SubQuestData::Set::SubQuestType::LimitedTour) ||
                save.mSubQuest->GetMaterialTourLimitCount(stage.SubQuestSectionId) > 0);
    const bool hasNext = HasCityNext();
    const EventType event = stage.mEventType;
    // When the city has run out of stages, these four kinds of event also lose their direct
    // display. Other events keep the flag as it is.
    if (!hasNext && (event == EventType::SearchEvent || event == EventType::FashionFortune ||
                     event == EventType::SeasonPassNS || event == EventType::CoopMonsterBattleNS))
        stage.IsEventDirectShowCheck = false;
    return hasNext;
}

bool NextStage::IsHard() {
    // Without data for a next stage, the answer is false.
    const auto next = GetStageContext().mPuzzleStageParDataNext;
    return next && next->Difficulty == PuzzleStageData::eDifficluty::HARD;
}
