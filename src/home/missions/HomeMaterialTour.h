#pragma once

#include "home/HomeGame.h"

// Leads the player to a place where they can earn a material: the tour that gives it, an event, or else the next stage.
namespace HomeMaterialTour {

void OnClick_GoToMaterialTourButton(HomeGame& home, int32_t material);
// Returns whether a running event gives the material.
bool IsGivenByEvent(int32_t material);

} // namespace HomeMaterialTour
