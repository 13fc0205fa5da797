#pragma once

#include "events/frame/EventScreen.h"

class PortraitStudio;
class RankingGroup;
class SPRankingVerticalViewController;
namespace Data::User {
class EventSpRankingSave;
}

// The three best stand on crates, and a board lists all. When it is over, the player hears of his place, and what it
// has brought.
class SPRankingPopup : public EventScreen {
public:
    static Task<Left> Show(const GameEvent& event, Shared<RankingGroup> group); // with new scores

    void OnClick_Play(); // what each place brings

protected:
    void Fill() override;
    Task<> Due() override;
    Task<> ShowHelp() override;

private:
    struct Crate {
        Ref<SceneObject> Cat;
        Ref<Label> Name, Score;
        DESCRIBED(Crate);
    };

    Task<> TellResult();

    List<Crate> Crates; // from the first place
    Ref<Label> PlaceText;
    Ref<PortraitStudio> Portraits;
    Ref<SPRankingVerticalViewController> Players;
    Shared<RankingGroup> m_Group;
    Shared<Data::User::EventSpRankingSave> m_Reached;
    bool m_HasToldResult = false;
    DESCRIBED(SPRankingPopup);
};
