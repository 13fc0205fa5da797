#pragma once

#include "design/puzzle/PuzzleStageData.h"

#include <functional>

namespace engine {
class SceneObject;
}

// The goals of a stage, side by side in a dialog.
namespace ConditionIcons {

using Goal = PuzzleStageData::ClearConditionData;

// Shows them below the grid, in place of what was there, each with its number, or "ALL" below 0.
void Show(const Ref<SceneObject>& grid, const PuzzleStageData::Conditions& goals,
          const std::function<int32_t(const Goal& goal)>& numberOf);
int32_t NumberOf(const Goal& goal); // as the stage asks for it
// Of a stage that has not begun: those of its last phase, or all where they add up. A battle has its monster for one.
void ShowStage(const Ref<SceneObject>& grid, const Shared<PuzzleStageData>& stage);

} // namespace ConditionIcons
