#pragma once

#include "home/HomeGame.h"

// To where the player can earn what he lacks: the tour that gives this material, or an event, or else the next stage.
namespace HomeMaterialTour {

void OnClick_GoToMaterialTourButton(HomeGame& home, int32_t material);
// Returns whether an event that is running gives the material.
bool IsGivenByEvent(int32_t material);

} // namespace HomeMaterialTour
