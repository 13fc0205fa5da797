#pragma once

#include "island/IslandSectionBaseController.h"

// The stalls. They are built while the player goes on with something else.
class IslandSection0014Controller : public IslandSectionBaseController {
public:
    ENUM(UniquePerformType, int32_t, None = -1, CreateRoten = 0, CreateKazari);

    Task<> UniquePerform(int32_t param, Ref<IslandProgressController> place) override;

private:
    DESCRIBED(IslandSection0014Controller);
};
