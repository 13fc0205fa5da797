#pragma once

#include "island/facilities/GiftFacilityController.h"

// A flower stand: the owner makes each bouquet of two kinds of flowers, from two beds.
class Facility0002Controller : public GiftFacilityController {
protected:
    Script Draw() const override;

private:
    static constexpr int32_t FlowerHalf = 140017, FlowerFull = 140018;
    DESCRIBED(Facility0002Controller);
};
