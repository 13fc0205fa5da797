#pragma once

#include "core/Prelude.h"

// The points that an event gives for clearing a stage. Each row applies to all stages up to PuzzleNumber.
struct StageClearPoints {
    int32_t PuzzleNumber = 0; // 99999 also includes the stages of the master quest
    int32_t NormalLevelFirstTime = 0;
    int32_t HardLevelFirstTime = 0;
    int32_t NormalLevel = 0;
    int32_t HardLevel = 0;

    // Returns the points in the first row that includes the stage, or 0 if there is none.
    static int32_t Find(const List<Shared<StageClearPoints>>& rows, int32_t clearStage, bool isFirstTime,
                        bool isMasterQuest, bool isHard);
    DESCRIBED(StageClearPoints);
};
