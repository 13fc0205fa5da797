/*
 * Hands OpenWith a third of the places, rounded down: 2 for 8.
 */
#include "island/facilities/Facility0001Controller.h"

COMPONENT(Facility0001Controller, BASE(FacilityBaseController));

void Facility0001Controller::SetOpen() { OpenWith(ExecutePosList.Count() / 3); }
