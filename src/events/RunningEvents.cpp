#include "events/RunningEvents.h"

#include "core/define/Stage.h"
#include "design/events/EventBingoData.h"
#include "design/events/EventSeasonPassNSData.h"
#include "events/ScheduleManager.h"
#include "save/events/EventBeginnerEventSave.h"
#include "save/events/EventBingoSave.h"
#include "save/events/EventCoopMonsterBattleESSave.h"
#include "save/events/EventEatingContestSave.h"
#include "save/events/EventFashionFortuneSave.h"
#include "save/events/EventSearchEventSave.h"
#include "save/events/EventSeasonPassNSSave.h"

namespace {

using Define::Stage::EventType;
using Define::Stage::StageType;

ScheduleManager& Schedules() { return *ScheduleManager::Instance(); }

} // namespace

Nullable<int32_t> RunningEvents::DataIdOf(EventType event) {
    const auto idOf = [](const auto& base) { return base ? Nullable<int32_t>(base->DataId) : nullptr; };
    const ScheduleManager& schedules = Schedules();
    if (event == EventType::Bingo && schedules.mCurrentSchedule_BingoData)
        return idOf(schedules.mCurrentSchedule_BingoData->BaseData);
    if (event == EventType::SeasonPassES && schedules.mCurrentSchedule_SeasonPassESData)
        return idOf(schedules.mCurrentSchedule_SeasonPassESData->SeasonPassBaseData);
    if (event == EventType::SeasonPassNS && schedules.mCurrentSchedule_SeasonPassNSData)
        return idOf(schedules.mCurrentSchedule_SeasonPassNSData->SeasonPassBaseData);
    return nullptr;
}

bool RunningEvents::IsCompleted(EventType event) {
    const auto isPassed = [](const auto& save) { return save && save->IsCompleted; };
    const auto hasHonor = [](const auto& save) { return save && save->GotHonorItem; };
    switch (event) {
        case EventType::SeasonPassES: return isPassed(Schedules().mCurrentSave_SeasonPassES());
        case EventType::SeasonPassNS: return isPassed(Schedules().mCurrentSave_SeasonPassNS());
        case EventType::SearchEvent: return hasHonor(Schedules().mCurrentSave_SearchEvent());
        case EventType::FashionFortune: return hasHonor(Schedules().mCurrentSave_FashionFortune());
        default: return false;
    }
}

int32_t RunningEvents::PlayCountOf(EventType event) {
    const auto playsOf = [](const auto& save) { return save ? save->StatsPlayCount : -1; };
    switch (event) {
        case EventType::SeasonPassES: return playsOf(Schedules().mCurrentSave_SeasonPassES());
        case EventType::Bingo: return playsOf(Schedules().mCurrentSave_Bingo());
        case EventType::CoopMonsterBattleES: return playsOf(Schedules().mCurrentSave_CoopMonsterBattleES());
        case EventType::BeginnerEvent: return playsOf(Schedules().mCurrentSave_BeginnerEvent());
        default: return -1;
    }
}

void RunningEvents::CountPlay(StageType type) {
    const auto count = [type](const Shared<Data::User::EventRankingSave>& save) {
        if (!save) return;
        if (type == StageType::EndContents) save->AddCurrentRankingMasterPlayNum(1);
        else if (type == StageType::Normal) save->AddCurrentRankingNormalPlayNum(1);
        else save->AddCurrentRankingOtherPlayNum(1);
    };
    count(Schedules().mCurrentSave_SpRanking());
    count(Schedules().mCurrentSave_EatingContest());
}
