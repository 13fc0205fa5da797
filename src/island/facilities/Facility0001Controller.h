#pragma once

#include "island/facilities/FacilityBaseController.h"

// The same visit for everybody, and two thirds of its places are taken.
class Facility0001Controller : public FacilityBaseController {
public:
    void SetOpen() override;

protected:
    int32_t DummiesOf(int32_t places) const override { return places / 3; }

private:
    DESCRIBED(Facility0001Controller);
};
