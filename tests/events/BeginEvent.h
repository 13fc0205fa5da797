#pragma once

#include "core/DateTimeUtil.h"
#include "design/events/Schedule.h"
#include "events/ScheduleManager.h"

// Plans an event of this type that is in force now. Whoever wants it to run gives it to its field:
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
