#pragma once

#include "core/Prelude.h"
#include "core/define/IslandTutorialData.h"
#include "engine/async/Task.h"

class TutorialUIManager;

// What the player learns on the island: a row of the table in IslandLessons.cpp for each tutorial.
namespace IslandLessons {

bool IsIslandFree(); // no story is told there, and nothing is being rebuilt

// One after the other, until none is requested any more. Whatever fails on the way, the player can go on afterwards.
Task<> PlayRequested(Ref<TutorialUIManager> director);
// At once, since what it is about is on the screen.
Task<> PlayHere(Define::IslandTutorialData::Id id);
// What the player can see from above, while he does.
Task<> DoTutorialBirdView();

} // namespace IslandLessons
