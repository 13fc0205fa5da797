#pragma once

#include "island/facilities/FacilityBaseController.h"

// Seats at a grill. Each visitor cooks a skewer, which turns out well as a rule, and eats it.
class Facility0006Controller : public FacilityBaseController {
protected:
    Routine UniqueActionRoutine(Tourist tourist, int32_t index, float actionTime) override;

private:
    static constexpr float GoodMeatRate = 0.8f;
    static constexpr int32_t Skewer = 140006;

    Text SitChairInAnimName = "chair_in", SitChairIdleAnimName = "chair_idle", SitChairOutAnimName = "chair_out",
         SatisfactionAnimName = "satisfaction", CookGoodMeatAnimName = "island_normal_grilledmeat_tourist_success",
         NotCookGoodMeatAnimName = "island_normal_grilledmeat_tourist_failure";
    DESCRIBED(Facility0006Controller);
};
