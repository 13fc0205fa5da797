#pragma once

#include "design/companions/MewkinData.h"
#include "design/island/EnvironmentBiologyData.h"
#include "engine/async/Task.h"

// The picture book of cats and creatures that the player collects. Certain numbers of them bring a reward, once each.
namespace PictureBook {

// Returns true if the picture book has an entry for this cat or creature, which the player may not have yet.
bool IsListed(const MewkinData::MewkinInfo& cat);
bool IsListed(const EnvironmentBiologyData::EnvironmentBiologyInfo& creature);

int32_t CountOwned();
int32_t CountListed();
// Returns how many cats and creatures are missing for the next reward: 0 if it can be taken, -1 if there are no more
// rewards.
int32_t CountMissing();
// Gives the next reward and shows it. Does nothing if the player can't take it yet.
Task<> Take();

} // namespace PictureBook
