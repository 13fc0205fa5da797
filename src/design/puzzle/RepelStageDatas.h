#pragma once

#include "core/Prelude.h"

// The stages in which the player drives away monsters from the island. All times are in seconds.
struct RepelStageDatas {
    struct RepelStageData {
        int32_t id = 0;
        int32_t puzzleStageId = 0; // id of the PuzzleStageData
        Text templateName;         // the monster's model
        Text monsterNameKey;
        Text faceImageName;
        Text gaugeImageName;
        Text gaugeEnemyImageName;
        bool mirelEnable = false;
        float timeLimitMin = 0; // the shortest time between attacks; a random part of the range is added
        float timeLimitRandomRange = 0;
        float comboChainTime = 0;
        float rageTonicTime = 0;
        int32_t tarvinMaxHp = 0;
        int32_t recoveryValue = 0;
        float attackAddTimeMul = 0; // not used: seconds by which the killing blow delays the next attack, per combo
        int32_t enemyAttackMin = 0; // the smallest attack; a random number below the range is added
        int32_t enemyAttackRandomRange = 0;
        float naviOpenTime = 0; // time without a crushed piece after which the hint appears
        DESCRIBED(RepelStageData);
    };

    int32_t version = 0;
    Dict<int32_t, Shared<RepelStageData>> datas = Dict<int32_t, Shared<RepelStageData>>::Empty();
    DESCRIBED(RepelStageDatas);
};
