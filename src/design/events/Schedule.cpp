/*
 * Compares a schedule's times with the current time in seconds.
 */
#include "design/events/Schedule.h"

#include "core/DateTimeUtil.h"

namespace tavro_App_API {

DESCRIBE(Schedule, FIELD(BufferedAt), FIELD(InvalidAt), FIELD(Manifest), FIELD(ScheduleCategory), FIELD(ScheduleID),
         FIELD(ScheduleType), FIELD(ValidAt));

bool Schedule::IsInForce() const {
    const int64_t now = DateTimeUtil::NowSeconds();
    return ValidAt <= now && now < InvalidAt;
}

Text Schedule::GetRemainTime() const {
    // After the end, the difference is 0 or negative, and RemainTimeMsg decides on the text; only
    // the ten-year case is emptied here.
    const auto [message, isTenYears] = DateTimeUtil::RemainTimeMsg(InvalidAt - DateTimeUtil::NowSeconds());
    return isTenYears ? "" : message;
}

} // namespace tavro_App_API
