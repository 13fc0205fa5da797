#pragma once

#include "island/IslandSectionBaseController.h"

namespace engine {
class Animator;
}

// The slide tower. Its building has a slide that moves the rider, in the design that the player has chosen.
class IslandSection0021Controller : public IslandSectionBaseController {
public:
    // Returns null before the tower is built.
    Ref<Animator> BuildingAnimator() const;
    Ref<Animator> SlideAnimator() const;
    Ref<Transform> SlidePlayerPos() const;

private:
    DESCRIBED(IslandSection0021Controller);
};
