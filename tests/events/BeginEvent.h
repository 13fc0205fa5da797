#pragma once

#include "core/DateTimeUtil.h"
#include "design/events/Schedule.h"
#include "events/ScheduleManager.h"

// Adds a schedule of this type that is in force now. To start the event, assign the schedule to the event's field:
//     schedules.mCurrentSchedule_Bingo = BeginEvent("Bingo");
inline Shared<tavro_App_API::Schedule> BeginEvent(const char* type) {
    using tavro_App_API::Schedule;
    const int64_t now = DateTimeUtil::NowSeconds();
    return ScheduleManager::Instance()->mSchedulesDict.Put(type, New<Schedule>(Schedule{.BufferedAt = now + 200,
                                                                                        .InvalidAt = now + 100,
                                                                                        .ScheduleCategory = "Event",
                                                                                        .ScheduleID = type,
                                                                                        .ScheduleType = type,
                                                                                        .ValidAt = now - 100}));
}
