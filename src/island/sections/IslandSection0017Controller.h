#pragma once

#include "island/IslandSectionBaseController.h"

// The school of the ninjas, whose shows let the next one wait for a frame.
class IslandSection0017Controller : public IslandSectionBaseController {
public:
    Task<> UniquePerform(int32_t param, Ref<IslandProgressController> place) override;

private:
    DESCRIBED(IslandSection0017Controller);
};
