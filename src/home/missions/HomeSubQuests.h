#pragma once

#include "home/HomeGame.h"

// The short chains of stages beside the road, from the home's side.
namespace HomeSubQuests {

// Opens what the island's progress and the stages have unlocked by now.
void Release();
// Whether the player has any, and one that is new.
bool HasOpen();
bool HasNew();

Task<> OnToDo_Enter(HomeGame& home); // the missions of the day
Task<> OnSubQuestPopup_Enter(HomeGame& home);
// How one has ended, or somebody on the island who tells of a new one.
Task<> OnSubQuestIntroductionStory_Enter(HomeGame& home);

} // namespace HomeSubQuests
