#pragma once

#include "island/IslandSectionBaseController.h"

namespace engine {
class Animator;
}

// The part of the island with the dojo, whose wooden figures are buildings.
class IslandSection0011Controller : public IslandSectionBaseController {
public:
    // Returns the wooden figure of a place to train, in the player's design. Null before it is built.
    Ref<Animator> GetMokujin(int32_t place) const;

private:
    ENUM(MOKUJIN_BUILD_INFO, int32_t, MOKUJIN_0 = 6, MOKUJIN_1, MOKUJIN_2);
    DESCRIBED(IslandSection0011Controller);
};
