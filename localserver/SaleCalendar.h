#pragma once

#include "design/events/Schedule.h"
#include "design/shop/SaleSettingDatas.h"

// What the shop sells when, from data/sales.json. Days are those of the game, from 18:00 to 18:00 UTC, and a plan comes
// round by itself:
//     {"Every": 7, "On": 5, "Days": 2, "Sale": {"offerid": 300, "shopid": 110000701}}
struct SalePlan {
    int32_t Every = 0; // days from one turn to the next; 0 for what is always there
    int32_t On = 0;    // the day of a turn on which it begins
    int32_t Days = 1;
    List<int32_t> Clothes; // each turn sells the next of them
    int32_t Together = 1;  // so many in a turn
    int32_t FromStage = 0; // for players who know the game
    Shared<SaleSettingDatas::SaleSettingData> Sale;
    DESCRIBED(SalePlan);

    // The game is sent numbers; the file names the types of its conditions.
    static List<SalePlan> Read(Text file);
    // Those that run or come next.
    List<tavro_App_API::Schedule> SchedulesAt(int64_t now) const;
};
