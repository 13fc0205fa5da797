#pragma once

#include "core/Prelude.h"
#include "engine/async/Task.h"

namespace engine {
class SceneObject;
}
namespace Define::IslandTutorialData {
enum class Id : int32_t;
}

// Lessons for players who open the screen of an event for the first time. The template marks the objects that they
// explain:
//     {"Name": "SheetButton", "TutorialTarget": {"Function": "BingoEvent", "IndexPhase": 1}}
namespace EventLessons {

Task<> Play(Ref<SceneObject> screen, Define::IslandTutorialData::Id lesson);

} // namespace EventLessons
