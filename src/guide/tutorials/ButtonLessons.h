#pragma once

#include "core/Prelude.h"
#include "engine/async/Task.h"

class TutorialUIManager;
namespace Define::IslandTutorialData {
enum class Id : int32_t;
}

// Shows a player the button of something new, and takes him there.
namespace ButtonLessons {

bool Knows(Define::IslandTutorialData::Id id);
// False when there is no such button now. The home must rest.
Task<bool> Play(Define::IslandTutorialData::Id id, Ref<TutorialUIManager> director);

} // namespace ButtonLessons
