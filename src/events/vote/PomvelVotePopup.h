#pragma once

#include "events/frame/EventScreen.h"

class Ballot;
class PomvelUnitListVerticalViewController;

// The stage of a vote: the player's favourite stands on it, and beside it hang the posters of all. A tap on one leads
// to its PomvelRankingVotePopup.
class PomvelVotePopup : public EventScreen {
public:
    void OnClick_Challenge() { OnClickPlay(); } // to where tickets are earned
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
    Ref<SceneObject> Challenge, Hint; // as long as one can vote
    Ref<PomvelUnitListVerticalViewController> Posters;
    Shared<Ballot> m_Ballot;
    bool m_HasToldTakenPlaces = false, m_HasToldLoose = false;
    DESCRIBED(PomvelVotePopup);
};
