#pragma once

#include "design/events/Schedule.h"
#include "design/shop/SaleSettingDatas.h"

// A repeating sale in the shop, from data/sales.json. Days are game days, from 18:00 to 18:00 UTC:
//     {"Every": 7, "On": 5, "Days": 2, "Sale": {"offerid": 300, "shopid": 110000701}}
struct SalePlan {
    int32_t Every = 0; // days from one run to the next; 0 for a permanent sale
    int32_t On = 0;    // the day of the cycle on which the sale begins
    int32_t Days = 1;
    List<int32_t> Clothes; // item ids, sold in turns
    int32_t Together = 1;  // number of clothes per run
    int32_t FromStage = 0; // the stage that a player must have reached
    Shared<SaleSettingDatas::SaleSettingData> Sale;
    DESCRIBED(SalePlan);

    // Reads the plans from the content of data/sales.json. There, conditions have the names of their types, which are
    // replaced by the numbers that the game expects.
    static List<SalePlan> Read(const JsonValue& file);
    void AfterRead() { Required(Sale, "Sale"); }
    // Returns the schedules of the current run, unless it is over, and of the next one.
    List<tavro_App_API::Schedule> SchedulesAt(int64_t now) const;
};
