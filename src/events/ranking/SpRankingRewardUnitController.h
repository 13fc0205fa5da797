#pragma once

#include "core/Prelude.h"
#include "engine/objects/Component.h"

namespace engine {
class Label;
}
namespace tavro_App_API {
struct CompetitionRankingRewards;
}
class RewardUnit;

// What a place of a ranking brings.
class SpRankingRewardUnitController : public Component {
public:
    void Setup(const tavro_App_API::CompetitionRankingRewards& reward);

private:
    List<Ref<RewardUnit>> ItemList;
    Ref<engine::Label> TextRank;
    DESCRIBED(SpRankingRewardUnitController);
};
