#pragma once

#include "events/frame/EventScreen.h"

class Ballot;
class PomvelUnitListVerticalViewController;

// The screen of a vote: the player's favourite is on the stage, with the posters of all candidates beside it. A tap on
// a poster opens its PomvelRankingVotePopup.
class PomvelVotePopup : public EventScreen {
public:
    void OnClick_Challenge() { OnClickPlay(); } // leads to where tickets are earned
    void OnUpdate() override;

protected:
    void Fill() override;
    Task<> Due() override;

private:
    void ShowFavourite();
    void ShowVotes();
    Task<> Vote(int32_t characterID);
    Task<> TellTakenPlaces();
    Task<> TellLoose();

    Ref<Label> VotingTicketText, NameText, PointText;
    Ref<SceneObject> Star;
    Ref<SceneObject> Challenge, Hint; // visible while voting is possible
    Ref<PomvelUnitListVerticalViewController> Posters;
    Shared<Ballot> m_Ballot;
    bool m_HasToldTakenPlaces = false, m_HasToldLoose = false;
    DESCRIBED(PomvelVotePopup);
};
