#pragma once

#include "engine/objects/Component.h"
#include "events/ranking/RankingGroup.h"

namespace engine {
class Label;
}
class RewardUnit;

// What some places of a ranking bring.
class SpRankingRewardUnitController : public Component {
public:
    void Setup(const RankingGroup::Prize& prize);

private:
    List<Ref<SceneObject>> RankObjectList; // medals, from the first place
    List<Ref<RewardUnit>> ItemList;
    Ref<engine::Label> TextRank;
    DESCRIBED(SpRankingRewardUnitController);
};
