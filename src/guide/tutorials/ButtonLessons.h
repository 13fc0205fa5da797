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

// Shows the player the button of a new feature, and then opens its screen.
namespace ButtonLessons {

bool Knows(Define::IslandTutorialData::Id id);
// Plays a tutorial that Knows() accepts. Returns false if its button isn't visible now. The home must be idle.
Task<bool> Play(Define::IslandTutorialData::Id id);

// Highlights a display of the home and shows these texts, each until the player taps. The last one comes with a
// picture, which is the address of a template. With isToTap a hand asks the player to tap the display itself.
Task<> Point(Ref<SceneObject> display, std::vector<const char*> keys, bool isToTap, Text picture = "");

} // namespace ButtonLessons
