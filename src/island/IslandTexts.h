#pragma once

#include "engine/values/Text.h"

// What dialogs and signs say about the player's island, in his language.
namespace IslandTexts {

using engine::Text;

bool IsCompleteProgressOfSelectedIsland();
Text GetStringProgressText();  // the next step, or that all is done
Text GetStringProgressPrice(); // in acorns; empty when all is done
Text GetStringIslandName();
Text GetStringClock(); // the hour of the island
Text GetSectionName(int32_t sectionId);
Text GetAreaName(int32_t areaId);

// By how many cats have been saved there. Empty without a rank.
Text GetIslandRankName();
Text GetIslandRankDiscription();

} // namespace IslandTexts
