#pragma once

#include "island/IslandSectionBaseController.h"

// The school of the ninjas. Its shows wait for one frame before the next one begins.
class IslandSection0017Controller : public IslandSectionBaseController {
public:
    Task<> UniquePerform(int32_t param, Ref<IslandProgressController> place) override;

private:
    DESCRIBED(IslandSection0017Controller);
};
