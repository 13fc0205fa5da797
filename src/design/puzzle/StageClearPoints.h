#pragma once

#include "core/Prelude.h"

// What an event gives for a cleared stage, up to a stage of this number.
struct StageClearPoints {
    int32_t PuzzleNumber = 0; // 99999 for the stages of the master quest too
    int32_t NormalLevelFirstTime = 0;
    int32_t HardLevelFirstTime = 0;
    int32_t NormalLevel = 0;
    int32_t HardLevel = 0;

    // By the first row that covers the stage; 0 when none does.
    static int32_t Find(const List<Shared<StageClearPoints>>& rows, int32_t clearStage, bool isFirstTime,
                        bool isMasterQuest, bool isHard);
    DESCRIBED(StageClearPoints);
};
