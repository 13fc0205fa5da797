/*
 * Starts the object control of the given place without awaiting it, so the step's task ends while
 * that work still goes on.
 */
#include "island/sections/IslandSection0014Controller.h"

#include "island/IslandProgressController.h"

COMPONENT(IslandSection0014Controller, BASE(IslandSectionBaseController));

Task<> IslandSection0014Controller::UniquePerform(int32_t param, Ref<IslandProgressController> place) {
    if (param == static_cast<int32_t>(UniquePerformType::CreateRoten) && place)
        StartTask(this, place->PerformObjectControl());
    co_return;
}
