#pragma once

#include "engine/async/Task.h"
#include "ui/dialogs/PopupBase.h"

namespace engine {
class ScrollView;
}
class GameEvent;
class RankingGroup;
class SpRankingRewardUnitController;

// Lists the prizes for each place of a ranking.
class SPRankingRewardPopup : public PopupBase {
public:
    static Task<> Show(const GameEvent& event, Shared<RankingGroup> group);

private:
    void InitPopup(const RankingGroup& group);

    Ref<engine::ScrollView> Rewards;
    Ref<SpRankingRewardUnitController> Reward; // the original of all entries
    List<Ref<SpRankingRewardUnitController>> m_Rows;
    DESCRIBED(SPRankingRewardPopup);
};
