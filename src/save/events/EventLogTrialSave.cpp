/*
 * Turns gauge progress into points for the log trial. AddGauge adds the gain to the stored
 * counters, takes full gauges off the value by the sizes in the current schedule's design, and
 * puts the points among the player's items. It reports the points and the gain to the logs, and
 * then saves the items. The counters here belong to the event section, so if that isn't saved as
 * well, the next start finds the points given but the gauge still full.
 */
#include "save/events/EventLogTrialSave.h"

#include "analytics/EventLogs.h"
#include "analytics/ItemLogs.h"
#include "core/DateTimeUtil.h"
#include "core/define/ActionLog.h"
#include "core/define/OtherFlag.h"
#include "design/events/EventLogTrialData.h"
#include "events/ScheduleManager.h"
#include "save/UserData.h"
#include "save/items/Item.h"
#include "save/player/Player.h"

namespace Data::User {

DESCRIBE(EventLogTrialSave::LogStatus, FIELD(Status));
DESCRIBE(EventLogTrialSave, FIELD(CurrentLevel), FIELD(MewkinLinePosition), FIELD(MewkinRowPosition),
         FIELD(LogStatusList), FIELD(GaugeValue), FIELD(GaugeTotalValue), FIELD(GetPointTotal), FIELD(UsePointTotal),
         FIELD(GaugeLevel), BASE(IEventSave));

bool EventLogTrialSave::IsOpen() const {
    return Data::UserData::Instance()->mPlayer->OtherFlag.IsOn(Define::OtherFlag::Id::UnlockLogTrial) &&
           IEventSave::IsOpen();
}

void EventLogTrialSave::AddGauge(int32_t addValue) {
    GaugeValue += addValue;
    GaugeTotalValue += addValue;
    const Shared<EventLogTrialData> data = ScheduleManager::Instance()->mCurrentSchedule_LogTrialData;
    if (!data || data->GaugeDataList.IsEmpty()) return; // the points are given with the next gain

    const Shared<Data::UserData> save = Data::UserData::Instance();
    const int32_t last = data->GaugeDataList.Count() - 1;
    // The size is looked up anew at each use, because GaugeLevel changes in the loop. The clamp
    // keeps a stored level usable if the design's list is shorter than that level.
    const auto size = [&] { return data->GaugeDataList[std::clamp(GaugeLevel, 0, last)]->Size; };
    const int32_t level = save->mPlayer->GetMaterQuestCurrentID();
    int32_t points = 0;
    // One gain can fill several gauges. With sizes 10 and 12, level 0 and a value of 25, the first
    // turn leaves 15 at level 1 and the second leaves 3, which makes two points. After that the
    // last size repeats. A size of 0 or less ends the loop, which would otherwise not stop.
    while (size() > 0 && GaugeValue >= size()) {
        GaugeValue -= size();
        GaugeLevel = std::min(GaugeLevel + 1, last);
        const int32_t before = save->mItem->LogTrialPoint();
        save->mItem->SetLogTrialPoint(before + 1);
        ++GetPointTotal;
        ++points;
        ActionLog::Send_get_point_river({.attend_id = GetActionLogScheduleID(),
                                         .e_level = level,
                                         .cycle_num = CurrentLevel + 1,
                                         .type = 1, // 1 for the gauge
                                         .get_point_num = 1,
                                         .point_num = before + 1,
                                         .get_point_num_total = GetPointTotal},
                                        false);
        ActionLog::Send_item_gets({static_cast<int32_t>(Item::Id::LogTrialPoint), 1, before, before + 1,
                                   Define::ActionLog::GET_SPOT::EventReward, DateTimeUtil::NowSeconds(),
                                   GetActionLogScheduleID()});
    }
    // Sent even if no point was due. Value and capacity are read after the loop, so both belong to
    // the gauge that is now being filled.
    ActionLog::Send_get_gauge_river({.attend_id = GetActionLogScheduleID(),
                                     .e_level = level,
                                     .get_gauge_num = addValue,
                                     .gauge_num = GaugeValue,
                                     .get_gauge_num_total = GaugeTotalValue,
                                     .gauge_capacity = size(),
                                     .get_point_num = points},
                                    false);
    ActionLog::SendStack();
    save->SaveItemData();
}

} // namespace Data::User
