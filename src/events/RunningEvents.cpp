/*
 * Answers questions about an event from its StageEvent and the save behind it. Either can be
 * missing, so each lookup tests for null and falls back to null, false or -1. CountPlay goes to
 * the current saves of ScheduleManager instead.
 */
#include "events/RunningEvents.h"

#include "core/define/Stage.h"
#include "events/ScheduleManager.h"
#include "events/StageEvent.h"
#include "save/events/EventEatingContestSave.h"
#include "save/events/EventFashionFortuneSave.h"
#include "save/events/EventSearchEventSave.h"
#include "save/events/EventSeasonPassESSave.h"

namespace {

using Define::Stage::EventType;
using Define::Stage::StageType;

ScheduleManager& Schedules() { return *ScheduleManager::Instance(); }

} // namespace

Nullable<int32_t> RunningEvents::DataIdOf(EventType event) {
    const StageEvent* kind = StageEvent::Find(event);
    return kind ? kind->DataId() : nullptr;
}

bool RunningEvents::IsCompleted(EventType event) {
    const StageEvent* kind = StageEvent::Find(event);
    const auto save = kind ? kind->Save() : nullptr;
    // Each type of save has its own mark of completion, so the casts are tried in turn. A save of
    // another type matches none of them and gives false.
    if (const auto pass = save.As<Data::User::EventSeasonPassESSave>()) return pass->IsCompleted;
    if (const auto search = save.As<Data::User::EventSearchEventSave>()) return search->GotHonorItem;
    const auto fashion = save.As<Data::User::EventFashionFortuneSave>();
    return fashion && fashion->GotHonorItem;
}

int32_t RunningEvents::PlayCountOf(EventType event) {
    const StageEvent* kind = StageEvent::Find(event);
    const auto save = kind ? kind->Reached() : nullptr;
    // A count of 0 means that the event exists but hasn't been played.
    return save ? save->StatsPlayCount : -1;
}

void RunningEvents::CountPlay(StageType type) {
    // Works on the base type of both saves, and skips a contest that has no save at the moment.
    const auto count = [type](const Shared<Data::User::EventRankingSave>& save) {
        if (!save) return;
        if (type == StageType::EndContents) save->AddCurrentRankingMasterPlayNum(1);
        else if (type == StageType::Normal) save->AddCurrentRankingNormalPlayNum(1);
        else save->AddCurrentRankingOtherPlayNum(1);
    };
    count(Schedules().mCurrentSave_SpRanking());
    count(Schedules().mCurrentSave_EatingContest());
}
