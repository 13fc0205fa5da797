#pragma once

#include "design/DesignTable.h"

// The monsters that appear in some stages.
struct MonsterDatas : DesignTable<MonsterDatas> {
    struct MonsterData {
        int32_t id = 0;
        Text template_3d; // the model in the puzzle; the island's model has another word instead of "Puzzle"
        Text wording_name;
        Text face_image;   // not used
        Text puzzle_atlas; // contains the monster's icon for the conditions of the stage
        Text puzzle_image;
        int32_t priority_attack = 0; // not used
        List<Text> priority_bgm;     // only the first one is played
        int32_t default_failter = 0; // not used
        DESCRIBED(MonsterData);
    };

    Dict<int32_t, Shared<MonsterData>> datas = Dict<int32_t, Shared<MonsterData>>::Empty(); // by kind

    void Initialize() {}
    Shared<MonsterData> GetMonster(int32_t kind) const { return datas.Get(kind); }
    DESCRIBED(MonsterDatas);
};
