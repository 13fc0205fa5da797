#pragma once

#include "core/Prelude.h"

// The stages in which the player drives monsters from the island. All times are seconds.
struct RepelStageDatas {
    struct RepelStageData {
        int32_t id = 0;
        int32_t puzzleStageId = 0; // of the PuzzleStageData
        Text templateName;         // the monster's model
        Text monsterNameKey;
        Text faceImageName;
        Text gaugeImageName;
        Text gaugeEnemyImageName;
        bool mirelEnable = false;
        float timeLimitMin = 0; // between attacks, and up to the range more
        float timeLimitRandomRange = 0;
        float comboChainTime = 0;
        float rageTonicTime = 0;
        int32_t tarvinMaxHp = 0;
        int32_t recoveryValue = 0;
        float attackAddTimeMul = 0; // delay of the attack for each step of a combo
        int32_t enemyAttackMin = 0; // and less than the range more
        int32_t enemyAttackRandomRange = 0;
        float naviOpenTime = 0; // without a crush, until the guide shows
        DESCRIBED(RepelStageData);
    };

    int32_t version = 0;
    Dict<int32_t, Shared<RepelStageData>> datas = Dict<int32_t, Shared<RepelStageData>>::Empty();
    DESCRIBED(RepelStageDatas);
};
