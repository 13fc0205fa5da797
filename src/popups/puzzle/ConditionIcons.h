#pragma once

#include "core/Prelude.h"

namespace engine {
class SceneObject;
}
struct PuzzleStageData;

// The goals of a stage, side by side in a dialog.
namespace ConditionIcons {

// Shows them below the grid, in place of what was there: those of the phase, or of the last one for -1. Where phases
// share their goals, it is always all that the stage needs. A battle has its monster for a goal.
void Show(const Ref<SceneObject>& grid, const Shared<PuzzleStageData>& stage, int32_t phase = -1);

} // namespace ConditionIcons
