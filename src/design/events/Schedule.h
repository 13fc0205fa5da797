#pragma once

#include "core/Prelude.h"

namespace tavro_App_API {

// Something that the server has planned. Times are Unix seconds; it is in force from ValidAt until before InvalidAt.
struct Schedule {
    int64_t BufferedAt = 0; // until then an event that has ended shows its results
    int64_t InvalidAt = 0;
    Text Manifest; // JSON
    Text ScheduleCategory;
    Text ScheduleID;
    Text ScheduleType;
    int64_t ValidAt = 0;

    bool IsInForce() const;
    Text GetRemainTime() const; // until InvalidAt; empty from ten years on
    DESCRIBED(Schedule);
};

} // namespace tavro_App_API
