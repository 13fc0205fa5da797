#pragma once

#include "engine/objects/Component.h"
#include "events/ranking/RankingGroup.h"

namespace engine {
class Label;
}
class RewardUnit;

// Shows the prizes for a range of places.
class SpRankingRewardUnitController : public Component {
public:
    void Setup(const RankingGroup::Prize& prize);

private:
    List<Ref<SceneObject>> RankObjectList; // the medals, beginning with the first place
    List<Ref<RewardUnit>> ItemList;
    Ref<engine::Label> TextRank;
    DESCRIBED(SpRankingRewardUnitController);
};
