#pragma once

#include "design/companions/MewkinData.h"
#include "design/island/EnvironmentBiologyData.h"
#include "engine/async/Task.h"

// The cats and creatures that the player collects, and what he gets for certain numbers of them, once each.
namespace PictureBook {

// The player may learn that there is such a one.
bool IsListed(const MewkinData::MewkinInfo& cat);
bool IsListed(const EnvironmentBiologyData::EnvironmentBiologyInfo& creature);

int32_t CountOwned();
int32_t CountListed();
// How many more the next reward takes; 0 when it is there, and -1 after the last one.
int32_t CountMissing();
// Gives the next one and shows it. Nothing happens when there is none yet.
Task<> Take();

} // namespace PictureBook
