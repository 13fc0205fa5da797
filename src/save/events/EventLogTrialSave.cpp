#include "save/events/EventLogTrialSave.h"

#include "core/DateTimeUtil.h"
#include "core/Hooks.h"
#include "core/define/ActionLog.h"
#include "core/define/OtherFlag.h"
#include "design/events/EventLogTrialData.h"
#include "save/UserData.h"
#include "save/items/Item.h"

namespace Data::User {

DESCRIBE(EventLogTrialSave::LogStatus, FIELD(Status));
DESCRIBE(EventLogTrialSave, FIELD(CurrentLevel), FIELD(MewkinLinePosition), FIELD(MewkinRowPosition),
         FIELD(LogStatusList), FIELD(GaugeValue), FIELD(GaugeTotalValue), FIELD(GetPointTotal), FIELD(UsePointTotal),
         FIELD(GaugeLevel), BASE(IEventSave));

bool EventLogTrialSave::IsOpen() const {
    return GetHooks().OtherFlag(Define::OtherFlag::Id::UnlockLogTrial) && IEventSave::IsOpen();
}

void EventLogTrialSave::AddGauge(int32_t addValue) {
    GaugeValue += addValue;
    GaugeTotalValue += addValue;
    const Shared<EventLogTrialData> data = GetHooks().LogTrialData();
    if (!data || data->GaugeDataList.IsEmpty()) return; // the points follow with the next gain

    const Shared<Data::UserData> save = Data::UserData::Instance();
    const int32_t last = data->GaugeDataList.Count() - 1;
    const auto size = [&] { return data->GaugeDataList[std::clamp(GaugeLevel, 0, last)]->Size; };
    int32_t points = 0;
    while (size() > 0 && GaugeValue >= size()) {
        GaugeValue -= size();
        GaugeLevel = std::min(GaugeLevel + 1, last);
        const int32_t before = save->mItem->LogTrialPoint();
        save->mItem->SetLogTrialPoint(before + 1);
        ++GetPointTotal;
        ++points;
        GetHooks().LogTrialPoint(*this, before + 1);
        GetHooks().LogItemGet({static_cast<int32_t>(Item::Id::LogTrialPoint), 1, before, before + 1,
                               Define::ActionLog::GET_SPOT::EventReward, DateTimeUtil::NowSeconds(),
                               GetActionLogScheduleID()});
    }
    GetHooks().LogTrialGauge(*this, addValue, size(), points);
    GetHooks().SendLogs();
    save->SaveItemData();
}

} // namespace Data::User
