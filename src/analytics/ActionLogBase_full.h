#pragma once

#include "core/Prelude.h"

namespace ActionLog {

// What every record tells about the player besides its own fields.
struct ActionLogBase_full {
    int32_t version = 0;
    int32_t paid_ccy = 0, free_ccy = 0; // jewels
    Text paid_ccy_detail;               // how many were bought at which price
    Text device_cc;
    Text store_currency_code;
    Text language;
    Text device_language;
    Text store_name;
    Text app_name;
    int64_t ts = 0;   // the server's
    int32_t date = 0; // 20310307, in UTC
    int32_t play_days = 0, continuous_days = 0, interval_days = 0;
    int64_t local_ts = 0;   // Unix seconds
    int32_t total_time = 0; // played, in seconds
    int32_t section = 0, progress = 0, area_id = 0;
    int32_t level = 0; // the stage that comes next
    int32_t vip = 0;   // how often the subscription was renewed
    DESCRIBED(ActionLogBase_full);
};

// The present state. It is asked for while the save is being loaded too, before there are design tables.
ActionLogBase_full BaseSet_full();

} // namespace ActionLog
