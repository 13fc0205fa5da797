#pragma once

#include "core/Prelude.h"

namespace Define::Stage {
enum class EventType : int32_t;
}

// The properties of a stage besides its PuzzleStageData: changes to the definition, and rewards.
struct PuzzleStage {
    struct RewardData {
        int32_t itemid = 0;
        int32_t itemvalue = 0;
        // The reward for players who already own the item and can only have one.
        int32_t insteaditemid = 0;
        int32_t insteaditemvalue = 0;
        DESCRIBED(RewardData);
    };
    // A material of the island that can appear on the board, with its weight in the draw.
    struct MaterialData {
        int32_t itemid = 0;
        int32_t itemratio = 0;
        DESCRIBED(MaterialData);
    };

    int32_t stagedataid = 0; // id of the PuzzleStageData
    int32_t offsetturnnum = 0;
    int32_t offsetturnnummaster = 0; // additional moves in the master quest
    int32_t bgid = 0;
    int32_t capturecameraid = 0; // the camera of the island that takes the background picture; 0 for none
    int32_t winscreentype = 0;
    int32_t showreward = 0;
    int32_t rewardacorn = 0;
    int32_t rewardjewel = 0; // not used
    // Group ids in PuzzleRewardLotteryData.
    int32_t mewkinlotterygroup = 0;
    int32_t itemlotterygroup = 0;
    int32_t masterquestexclusion = 0;
    List<Shared<RewardData>> rewarddatas = List<Shared<RewardData>>::OfSize(2);
    List<Shared<MaterialData>> materialdatas = List<Shared<MaterialData>>::OfSize(2);

    // Returns the rewards without the tokens of events. Only the token of the current event is included, if the player
    // can still use it.
    List<Shared<RewardData>> GetEventCheckMaterialData(Define::Stage::EventType eventType) const;

    DESCRIBED(PuzzleStage);
};
