#pragma once

#include "island/facilities/GiftFacilityController.h"

// A stand with toy weapons. The smith's helper gives one of two kinds to each visitor.
class Facility0004Controller : public GiftFacilityController {
protected:
    Script Draw() const override;
    Host FindHost(int32_t index) const override;

private:
    static constexpr int32_t HelperId = 19, Weapon01 = 140021, Weapon02 = 140022;
    DESCRIBED(Facility0004Controller);
};
