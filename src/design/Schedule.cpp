/*
 * Describes the seven stored fields of a Schedule under their member names.
 */
#include "design/Schedule.h"

namespace tavro_App_API {

DESCRIBE(Schedule, FIELD(BufferedAt), FIELD(InvalidAt), FIELD(Manifest), FIELD(ScheduleCategory), FIELD(ScheduleID),
         FIELD(ScheduleType), FIELD(ValidAt));

} // namespace tavro_App_API
