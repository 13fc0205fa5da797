#include "island/facilities/Facility0001Controller.h"

COMPONENT(Facility0001Controller, BASE(FacilityBaseController));

void Facility0001Controller::SetOpen() {
    HoldPlaces(ExecutePosList.Count() / 3);
    FacilityBaseController::SetOpen();
}
