#pragma once

#include "core/Prelude.h"
#include "core/define/IslandTutorialData.h"
#include "engine/async/Task.h"

class TutorialUIManager;

// The tutorials on the island. Each has a row in the table of IslandLessons.cpp.
namespace IslandLessons {

bool IsIslandFree(); // true while no story is playing and nothing is being rebuilt

// Plays all requested tutorials, one after another. If one fails, the player can continue all the same.
Task<> PlayRequested(Ref<TutorialUIManager> director);
// Plays a tutorial at once, because the player is already on its screen.
Task<> PlayHere(Define::IslandTutorialData::Id id);
// Explains what the player sees while the camera shows the island from above.
Task<> DoTutorialBirdView();

} // namespace IslandLessons
