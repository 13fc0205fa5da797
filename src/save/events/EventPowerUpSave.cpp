/*
 * Keeps the stored form of the power-up challenge's save, and copies BufferedAt alone from a
 * schedule, so the schedule's other times don't arrive here.
 */
#include "save/events/EventPowerUpSave.h"

#include "core/define/Schedule.h"
#include "design/events/Schedule.h"
#include "save/TimeMarks.h"

namespace Data::User {

DESCRIBE(EventPowerUpSave, POSITIONAL, FIELD(version), FIELD(SaveTimeStamp, Past), FIELD(ID), FIELD(Type),
         FIELD(mLevel), FIELD(mWinCount), FIELD(_Flags), FIELD(BufferedAt, Anytime));

void EventPowerUpSave::UpdateSchedule(const tavro_App_API::Schedule& schedule) { BufferedAt = schedule.BufferedAt; }

} // namespace Data::User
