/*
 * Holds the star boxes in two forms: datas is the described table, and dataArray lists the same
 * boxes in their order. Only Initilize fills the list, so it must run once datas is complete.
 */
#pragma once

#include "design/puzzle/PuzzleStage.h"

// The boxes that the player opens with stars.
struct StarTrunkDatas {
    struct StarTrunkData {
        using StarTrunkRewardData = PuzzleStage::RewardData;

        int32_t id = 0;
        int32_t orderid = 0;
        List<Shared<StarTrunkRewardData>> rewarddatas = List<Shared<StarTrunkRewardData>>::OfSize(3);
        DESCRIBED(StarTrunkData);
    };

    int32_t id = 0;
    int32_t version = 0;
    Dict<int32_t, Shared<StarTrunkData>> datas = Dict<int32_t, Shared<StarTrunkData>>::Empty();
    List<Shared<StarTrunkData>> dataArray; // sorted by Initilize

    void Initilize();
    DESCRIBED(StarTrunkDatas);
};
