#pragma once

#include "core/Prelude.h"

namespace Define::Stage {
enum class EventType : int32_t;
}

// How a stage is played: its definition, what that is changed by, and what the player wins.
struct PuzzleStage {
    struct RewardData {
        int32_t itemid = 0;
        int32_t itemvalue = 0;
        // For a player who has the item already and can't have it twice.
        int32_t insteaditemid = 0;
        int32_t insteaditemvalue = 0;
        DESCRIBED(RewardData);
    };
    // A material of the island that may lie on the board. The higher its ratio, the more often it does.
    struct MaterialData {
        int32_t itemid = 0;
        int32_t itemratio = 0;
        DESCRIBED(MaterialData);
    };

    int32_t stagedataid = 0; // of the PuzzleStageData
    int32_t offsetturnnum = 0;
    int32_t offsetturnnummaster = 0; // further moves in the master quest
    int32_t bgid = 0;
    int32_t capturecameraid = 0; // of the island; 0 for none
    int32_t winscreentype = 0;
    int32_t showreward = 0;
    int32_t rewardacorn = 0;
    int32_t rewardjewel = 0;
    // Groups of the PuzzleRewardLotteryData.
    int32_t mewkinlotterygroup = 0;
    int32_t itemlotterygroup = 0;
    int32_t masterquestexclusion = 0;
    List<Shared<RewardData>> rewarddatas = List<Shared<RewardData>>::OfSize(2);
    List<Shared<MaterialData>> materialdatas = List<Shared<MaterialData>>::OfSize(2);

    // The rewards without the tokens of events. The token of the event that is being played stays while the player
    // can still use it.
    List<Shared<RewardData>> GetEventCheckMaterialData(Define::Stage::EventType eventType) const;

    DESCRIBED(PuzzleStage);
};
