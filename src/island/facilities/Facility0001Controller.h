#pragma once

#include "island/facilities/FacilityBaseController.h"

// A facility with the same visit for everybody. Figures hold two thirds of its places when it opens, and a
// third of them after the island was loaded again.
class Facility0001Controller : public FacilityBaseController {
public:
    void SetOpen() override;

protected:
    int32_t DummiesOf(int32_t places) const override { return places / 3; }

private:
    DESCRIBED(Facility0001Controller);
};
