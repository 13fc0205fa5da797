#pragma once

#include "island/facilities/GiftFacilityController.h"

// A stand with toy weapons, of which each visitor gets one or the other.
class Facility0004Controller : public GiftFacilityController {
protected:
    Script Draw() const override;

private:
    static constexpr int32_t Weapon01 = 140021, Weapon02 = 140022;
    DESCRIBED(Facility0004Controller);
};
