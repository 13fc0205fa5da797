/*
 * Stores a mission event. A schedule update changes its BufferedAt alone: ValidAt and InValidAt
 * keep their values, and GoOn isn't called.
 */
#include "save/events/EventToDoSave.h"

#include "core/define/Schedule.h"
#include "design/events/Schedule.h"
#include "save/TimeMarks.h"

namespace Data::User {

DESCRIBE(EventToDoSave, POSITIONAL, FIELD(version), FIELD(SaveTimeStamp, Past), FIELD(ID), FIELD(Type), FIELD(_Flags),
         FIELD(ValidAt, Anytime), FIELD(BufferedAt, Anytime));

void EventToDoSave::UpdateSchedule(const tavro_App_API::Schedule& schedule) { BufferedAt = schedule.BufferedAt; }

} // namespace Data::User
