#pragma once

#include "design/puzzle/StageIDHelper.h"

namespace Data::User {

// What a stage belongs to, as its id tells.
enum class StageKind { Other = 0, Main = 1, SubQuest = 2, MaterialTour = 3, BossQuest = 4 };

inline StageKind KindOfStage(int32_t stageId) {
    return static_cast<StageKind>(StageIDHelper::ExtractionCityIDFromStageID(stageId));
}
// Returns whether the save contains the stage's result. Results of other stages follow from the player's progress.
inline bool IsStageKept(int32_t stageId) {
    return KindOfStage(stageId) == StageKind::Other || KindOfStage(stageId) == StageKind::BossQuest;
}

} // namespace Data::User
