/*
 * Runs the base section's show to its end and then lets one more frame pass before the caller goes
 * on.
 */
#include "island/sections/IslandSection0017Controller.h"

COMPONENT(IslandSection0017Controller, BASE(IslandSectionBaseController));

Task<> IslandSection0017Controller::UniquePerform(int32_t param, Ref<IslandProgressController> place) {
    co_await IslandSectionBaseController::UniquePerform(param, place);
    co_await Frame();
}
