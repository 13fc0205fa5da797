#pragma once

#include "design/puzzle/PuzzleStage.h"

// Boxes of rewards, to which the files of stages refer. Not used.
struct RootBoxDatas {
    struct RootBoxData {
        using RootBoxRewardData = PuzzleStage::RewardData;

        int32_t id = 0;
        int32_t orderid = 0;
        List<Shared<RootBoxRewardData>> rewarddatas = List<Shared<RootBoxRewardData>>::OfSize(3);
        DESCRIBED(RootBoxData);
    };

    int32_t id = 0;
    int32_t version = 0;
    Dict<int32_t, Shared<RootBoxData>> datas = Dict<int32_t, Shared<RootBoxData>>::Empty();
    DESCRIBED(RootBoxDatas);
};
