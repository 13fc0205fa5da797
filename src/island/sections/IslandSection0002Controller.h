#pragma once

#include "engine/values/Vector3.h"
#include "island/IslandSectionBaseController.h"

// The flower shop. One of its steps shows the player all of the island from above.
class IslandSection0002Controller : public IslandSectionBaseController {
public:
    ENUM(UniquePerformType, int32_t, BirdViewTutorial);
    static constexpr int32_t OpenRepelSectionId = 10000; // whose monster comes out before

    Task<> UniquePerform(int32_t param, Ref<IslandProgressController> place) override;

private:
    Vector3 BirdViewTutorialPos; // where the view goes up
    DESCRIBED(IslandSection0002Controller);
};
