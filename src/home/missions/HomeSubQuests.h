#pragma once

#include "home/HomeGame.h"

// The states of the home for sub-quests: short chains of stages beside the main ones.
namespace HomeSubQuests {

// Unlocks the sub-quests that the island's progress and the won stages allow.
void Release();
// These return whether the player has any open sub-quest, and any new one.
bool HasOpen();
bool HasNew();

Task<> OnToDo_Enter(HomeGame& home); // the daily missions
Task<> OnSubQuestPopup_Enter(HomeGame& home);
// Shows the story with which a sub-quest has ended, or in which a character on the island offers a new one.
Task<> OnSubQuestIntroductionStory_Enter(HomeGame& home);

} // namespace HomeSubQuests
