#pragma once

#include "core/Prelude.h"
#include "engine/async/Task.h"

#include <vector>

namespace engine {
class SceneObject;
}
namespace Define::IslandTutorialData {
enum class Id : int32_t;
}

// Shows a player the button of something new, and takes him there.
namespace ButtonLessons {

bool Knows(Define::IslandTutorialData::Id id);
// False when there is no such button now. The home must rest.
Task<bool> Play(Define::IslandTutorialData::Id id);

// Marks what the home shows there and says these texts, each until the player taps; the last one with this picture, a
// template. A hand may ask for a tap on the display itself.
Task<> Point(Ref<SceneObject> display, std::vector<const char*> keys, bool isToTap, Text picture = "");

} // namespace ButtonLessons
