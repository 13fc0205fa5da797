/*
 * Describes how the losing streak is stored, and holds the one setter behind both counting up and
 * resetting.
 */
#include "save/player/OstrelEngineSaves.h"

#include "save/TimeMarks.h"

namespace Data::User {

DESCRIBE(OstrelEngineSaves, FIELD(version), FIELD(mFileCheckFlag),
         FIELD_AS(mNo1ConsecutiveLoseCount, "No1ConsecutiveLoseCount"),
         FIELD_AS(mNo1ConsecutiveLoseStageType, "No1ConsecutiveLoseStageType"),
         FIELD_AS(mNo1ConsecutiveLoseStageID, "No1ConsecutiveLoseStageID"),
         FIELD_AS(mNo1LastExecuteTime, "No1LastExecuteTime", Past), FIELD(No1OnceExecuteTime, Past));

// Clears the stage along with every new count, so counting up from 2 leaves 3 losses with type
// None and id 0.
void OstrelEngineSaves::SetLoseCount(int32_t count) {
    mNo1ConsecutiveLoseCount = count;
    mNo1ConsecutiveLoseStageType = Define::Stage::StageType::None;
    mNo1ConsecutiveLoseStageID = 0;
}

} // namespace Data::User
