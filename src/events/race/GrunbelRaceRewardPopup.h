#pragma once

#include "engine/async/Task.h"
#include "ui/dialogs/PopupBase.h"

namespace tavro_App_API {
struct CompetitionRankingRewards;
}
class GameEvent;
class RewardUnit;

// Lists the prizes of a race for both places.
class GrunbelRaceRewardPopup : public PopupBase {
public:
    static Task<> Show(const GameEvent& event, List<tavro_App_API::CompetitionRankingRewards> prizes);

private:
    struct Place {
        List<Ref<RewardUnit>> Items;
        Ref<SceneObject> Nothing;
        DESCRIBED(Place);
    };
    void InitPopup(const List<tavro_App_API::CompetitionRankingRewards>& prizes);

    List<Place> Places; // beginning with the first
    DESCRIBED(GrunbelRaceRewardPopup);
};
