#pragma once

#include "core/define/Stage.h"
#include "save/SaveSection.h"

namespace Data::User {

// The record of the help for players who lose several times in a row: the number of losses, and the last help.
class OstrelEngineSaves : public SaveSection {
public:
    int32_t mNo1ConsecutiveLoseCount = 0;
    Define::Stage::StageType mNo1ConsecutiveLoseStageType = Define::Stage::StageType::None;
    int32_t mNo1ConsecutiveLoseStageID = 0;
    DateTime mNo1LastExecuteTime;
    DateTime No1OnceExecuteTime; // when the player last won a stage with the help that is given once a day

    int32_t GetNo1LoseCount() const { return mNo1ConsecutiveLoseCount; }
    void No1LoseCountUp() { SetLoseCount(mNo1ConsecutiveLoseCount + 1); }
    void No1ResetCount() { SetLoseCount(0); }

private:
    void SetLoseCount(int32_t count);

    DESCRIBED(OstrelEngineSaves);
};

} // namespace Data::User
