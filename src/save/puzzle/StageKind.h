#pragma once

#include "design/puzzle/StageIDHelper.h"

namespace Data::User {

// The city of a stage, or what it belongs to instead.
enum class StageKind { Other = 0, Main = 1, SubQuest = 2, MaterialTour = 3, BossQuest = 4 };

inline StageKind KindOfStage(int32_t stageId) {
    return static_cast<StageKind>(StageIDHelper::ExtractionCityIDFromStageID(stageId));
}
// Whether the save keeps the results of the stage itself.
inline bool IsStageKept(int32_t stageId) {
    return KindOfStage(stageId) == StageKind::Other || KindOfStage(stageId) == StageKind::BossQuest;
}

} // namespace Data::User
