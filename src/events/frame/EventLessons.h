#pragma once

#include "core/Prelude.h"
#include "engine/async/Task.h"

namespace engine {
class SceneObject;
}
namespace Define::IslandTutorialData {
enum class Id : int32_t;
}

// What a player is told who opens the screen of an event for the first time. The parts of the screen that it is about
// are marked in its template:
//     {"Name": "SheetButton", "TutorialTarget": {"Function": "BingoEvent", "IndexPhase": 1}}
namespace EventLessons {

Task<> Play(Ref<SceneObject> screen, Define::IslandTutorialData::Id lesson);

} // namespace EventLessons
