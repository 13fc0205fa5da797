#pragma once

#include "island/facilities/FacilityBaseController.h"

// Seats at the fire, where visitors eat. Figures always hold a part of them.
class Facility0000Controller : public FacilityBaseController {
public:
    void SetOpen() override;

protected:
    Routine UniqueActionRoutine(Tourist tourist, int32_t index, float actionTime) override;

private:
    Routine OpenDummySpecial() const;

    Text SitChairInAnimName = "chair_in", SitChairIdleAnimName = "chair_idle", SitChairOutAnimName = "chair_out",
         SatisfactionAnimName = "satisfaction";
    DESCRIBED(Facility0000Controller);
};
