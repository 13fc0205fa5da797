#pragma once

#include "core/Prelude.h"

namespace ActionLog {

// The player's state, which every record contains in addition to its own fields.
struct ActionLogBase_full {
    int32_t version = 0;
    int32_t paid_ccy = 0, free_ccy = 0; // numbers of jewels
    Text paid_ccy_detail;               // the numbers of bought jewels, by price
    Text device_cc;
    Text store_currency_code;
    Text language;
    Text device_language;
    Text store_name;
    Text app_name;
    int64_t ts = 0;   // the server's time; the game leaves it 0
    int32_t date = 0; // such as 20310307, in UTC
    int32_t play_days = 0, continuous_days = 0, interval_days = 0;
    int64_t local_ts = 0;   // Unix seconds
    int32_t total_time = 0; // time played, in seconds
    int32_t section = 0, progress = 0, area_id = 0;
    int32_t level = 0; // the next stage
    int32_t vip = 0;   // number of renewals of the subscription
    DESCRIBED(ActionLogBase_full);
};

// Returns the player's current state. Also works while the save is being loaded and before the design tables are.
ActionLogBase_full BaseSet_full();

} // namespace ActionLog
