#pragma once

#include "design/DesignTable.h"

// The monsters against which some stages are played.
struct MonsterDatas : DesignTable<MonsterDatas> {
    struct MonsterData {
        int32_t id = 0;
        Text template_3d; // its model; that of the island has another word in place of "Puzzle"
        Text wording_name;
        Text face_image;
        Text puzzle_atlas; // with its sign among the conditions of the stage
        Text puzzle_image;
        int32_t priority_attack = 0;
        List<Text> priority_bgm; // the first one plays
        int32_t default_failter = 0;
        DESCRIBED(MonsterData);
    };

    Dict<int32_t, Shared<MonsterData>> datas = Dict<int32_t, Shared<MonsterData>>::Empty(); // by kind

    void Initialize() {}
    Shared<MonsterData> GetMonster(int32_t kind) const { return datas.Get(kind); }
    DESCRIBED(MonsterDatas);
};
