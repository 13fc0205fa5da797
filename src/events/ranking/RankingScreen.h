#pragma once

#include "events/frame/EventScreen.h"

namespace engine {
class Animator;
}
class PortraitStudio;
class RankingGroup;
class SPRankingVerticalViewController;
class SpRankingUnitController;
struct SPRankingVerticalViewData;

// The best stand on crates, and a board lists the others. When it is over, the player hears of his place, and what it
// has brought.
class RankingScreen : public EventScreen {
public:
    static Task<Left> Show(const GameEvent& event, Shared<RankingGroup> group); // with new scores

    void OnClick_Play(); // what each place brings

protected:
    void Fill() override;
    Task<> Due() override;
    virtual int32_t Trophy() const { return 0; } // the achievement of who wins, or 0

private:
    void ShowPlayers();
    Task<> TellResult();
    Task<> ShowPlace(int32_t place);
    Task<> Meet(Text friendId);
    Shared<SPRankingVerticalViewData> RowOf(int32_t index);

    List<Ref<SpRankingUnitController>> Crates; // from the first place
    Ref<Label> PlaceText;
    Ref<SceneObject> Where;   // one gets points
    Ref<SceneObject> NoPrize; // takes its place at the end, for players who have won nothing
    Ref<SceneObject> BlockTimeUp;
    Ref<Animator> TimeUpAnimator;
    Ref<PortraitStudio> Portraits;
    Ref<SPRankingVerticalViewController> Players;
    Shared<RankingGroup> m_Group;
    bool m_HasToldResult = false, m_KnowsEnd = false; // these are the last scores
    DESCRIBED(RankingScreen);
};
