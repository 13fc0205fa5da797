#pragma once

#include "design/puzzle/PuzzleStageData.h"

#include <functional>

namespace engine {
class SceneObject;
}

// Shows the goals of a stage side by side in a dialog.
namespace ConditionIcons {

using Goal = PuzzleStageData::ClearConditionData;

// Replaces the children of the grid by icons of the goals, each with its number, or "ALL" for numbers below 0.
void Show(const Ref<SceneObject>& grid, const PuzzleStageData::Conditions& goals,
          const std::function<int32_t(const Goal& goal)>& numberOf);
int32_t NumberOf(const Goal& goal); // the number that the stage demands; -1 for all
// Shows the goals of a stage that hasn't begun: those of its last phase, or the sums over all phases if they add up.
// For a battle, it may show the monster instead.
void ShowStage(const Ref<SceneObject>& grid, const Shared<PuzzleStageData>& stage);

} // namespace ConditionIcons
