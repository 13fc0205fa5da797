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

// The screen of a ranking: the best players are on crates, and a board lists the others. At the end the player sees the
// own place and the prizes.
class RankingScreen : public EventScreen {
public:
    // Shows the screen with these new scores.
    static Task<Left> Show(const GameEvent& event, Shared<RankingGroup> group);

    void OnClick_Play(); // opens the list of prizes

protected:
    void Fill() override;
    Task<> Due() override;
    virtual int32_t Trophy() const { return 0; } // the achievement for the winner, or 0

private:
    void ShowPlayers();
    Task<> TellResult();
    Task<> ShowPlace(int32_t place);
    Task<> Meet(Text friendId);
    Shared<SPRankingVerticalViewData> RowOf(int32_t index);

    List<Ref<SpRankingUnitController>> Crates; // beginning with the first place
    Ref<Label> PlaceText;
    Ref<SceneObject> Where;   // explains how to get points
    Ref<SceneObject> NoPrize; // replaces "Where" at the end, for players without a prize
    Ref<SceneObject> BlockTimeUp;
    Ref<Animator> TimeUpAnimator;
    Ref<PortraitStudio> Portraits;
    Ref<SPRankingVerticalViewController> Players;
    Shared<RankingGroup> m_Group;
    bool m_HasToldResult = false, m_KnowsEnd = false; // whether the final scores are known
    DESCRIBED(RankingScreen);
};
