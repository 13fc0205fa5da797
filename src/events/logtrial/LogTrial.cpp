/*
 * Defines the river event: its starting jumps, its analytics and its attendance record. Begin sets
 * the balance and the running total, and Welcome reports them, so Begin has to come first. The
 * design and the save are used without a null test, so these methods need a running event.
 */
#include "analytics/EventLogs.h"
#include "analytics/ItemLogs.h"
#include "core/DateTimeUtil.h"
#include "core/define/Item.h"
#include "design/events/EventLogTrialData.h"
#include "events/frame/ScreenEvent.h"
#include "save/UserData.h"
#include "save/events/EventLogTrialSave.h"
#include "save/items/Item.h"
#include "save/player/Player.h"

// A cat crosses a river on logs. Players who spend jewels get more jumps.

namespace {

struct LogTrial
    : ScreenEvent<&ScheduleManager::mCurrentSchedule_LogTrialData, &ScheduleManager::mCurrentSave_LogTrial> {
    LogTrial() : ScreenEvent(Type::LOGTRIAL, "LogTrial") {}

    void Begin() const override {
        const int32_t jumps = Design()->BaseData->LogTrialPointStartNum;
        // The balance is set, not increased, so jumps left from an earlier run don't carry over.
        Data::UserData::Instance()->mItem->SetLogTrialPoint(jumps);
        Reached()->GetPointTotal = jumps;
    }
    void Welcome() const override {
        const int32_t jumps = Design()->BaseData->LogTrialPointStartNum;
        const auto save = Reached();
        ActionLog::Send_get_point_river({.attend_id = save->ScheduleId,
                                         .e_level = Data::UserData::Instance()->mPlayer->GetMaterQuestCurrentID(),
                                         .cycle_num = save->CurrentLevel + 1,
                                         .type = 2, // given at the start
                                         .get_point_num = jumps,
                                         .point_num = jumps,
                                         .get_point_num_total = save->GetPointTotal},
                                        false);
        // The amount after the gift equals the gift itself, because Begin has replaced the old
        // balance.
        ActionLog::Send_item_gets({.ItemId = static_cast<int32_t>(Define::Item::Id::LogTrialPoint),
                                   .Num = jumps,
                                   .NumAfter = jumps,
                                   .Source = Define::ActionLog::GET_SPOT::EventReward,
                                   .GetId = DateTimeUtil::NowSeconds(),
                                   .SourceId1 = save->ScheduleId});
        ActionLog::SendStack();
    }
    // Logs the player's attendance once.
    Task<Left> Show() const override {
        const auto save = Reached();
        // The flag is part of the save, so reopening the screen doesn't log again.
        if (!save->Has(Data::User::IEventSave::FlagBit::SendAttendLog)) {
            ActionLog::Send_attend_river({.attend_id = save->ScheduleId,
                                          .e_level = Data::UserData::Instance()->mPlayer->GetMaterQuestCurrentID(),
                                          .start_time = save->ValidAt,
                                          .finish_time = save->InValidAt});
            save->Set(Data::User::IEventSave::FlagBit::SendAttendLog);
            // Saved before the screen opens, so the flag doesn't depend on how the player leaves
            // it.
            Data::UserData::Instance()->SaveEventData();
        }
        return EventScreen::Show(*this);
    }
};

const LogTrial s_Event;

} // namespace
