#pragma once

#include "core/Prelude.h"

namespace tavro_App_API {

// An entry in the server's schedule, such as an event. The times are Unix seconds. It is valid from ValidAt until
// before InvalidAt.
struct Schedule {
    int64_t BufferedAt = 0; // until then, the results of an ended event are shown
    int64_t InvalidAt = 0;
    Text Manifest; // JSON
    Text ScheduleCategory;
    Text ScheduleID;
    Text ScheduleType;
    int64_t ValidAt = 0;

    bool IsInForce() const;
    Text GetRemainTime() const; // the time until InvalidAt; empty afterwards, and from ten years on
    DESCRIBED(Schedule);
};

} // namespace tavro_App_API
