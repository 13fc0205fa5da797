#include "events/RunningEvents.h"

#include "core/define/Stage.h"
#include "design/events/EventBeginnerEventData.h"
#include "design/events/EventBingoData.h"
#include "design/events/EventCoopMonsterBattleNSData.h"
#include "design/events/EventEmergencyQuestData.h"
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
    const auto ofPass = [&](const auto& data) { return idOf(data ? data->SeasonPassBaseData : nullptr); };
    const auto of = [&](const auto& data) { return idOf(data ? data->BaseData : nullptr); };
    switch (event) {
        case EventType::SeasonPassES: return ofPass(schedules.mCurrentSchedule_SeasonPassESData);
        case EventType::SeasonPassNS: return ofPass(schedules.mCurrentSchedule_SeasonPassNSData);
        case EventType::Bingo: return of(schedules.mCurrentSchedule_BingoData);
        case EventType::CoopMonsterBattleES: return of(schedules.mCurrentSchedule_CoopMonsterBattleESData);
        case EventType::CoopMonsterBattleNS: return of(schedules.mCurrentSchedule_CoopMonsterBattleNSData);
        case EventType::BeginnerEvent: return of(schedules.mCurrentSchedule_BeginnerEventData);
        case EventType::EmergencyQuest: return of(schedules.mCurrentSchedule_EmergencyQuestData);
        default: return nullptr;
    }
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
