#pragma once

#include "design/puzzle/PuzzleStageData.h"

namespace Define::Stage {
enum class StageType : int32_t;
}

// The number of jewels for winning a stage, and the maximum together with those from the board.
struct StageRewardJemData {
    struct JemReward {
        int32_t id = 0;
        int32_t baseJem = 0, baseJemMax = 0;
        int32_t masterJem = 0, masterJemMax = 0;
        int32_t subJem = 0, subJemMax = 0;
        int32_t eventJem = 0, eventJemMax = 0;
        int32_t monsterJem = 0, monsterJemMax = 0;
        DESCRIBED(JemReward);
    };

    int32_t version = 0;
    List<Shared<JemReward>> RewardJemDataList; // by difficulty

    int32_t GetQuestRewardBaseJem(PuzzleStageData::eDifficluty difficulty, Define::Stage::StageType type) const;
    int32_t GetQuestRewardMaxJem(PuzzleStageData::eDifficluty difficulty, Define::Stage::StageType type) const;
    DESCRIBED(StageRewardJemData);
};
