#pragma once

#include "engine/async/Task.h"
#include "ui/dialogs/PopupBase.h"

namespace engine {
class Label;
}
class AnimationButton;
class Ballot;

// A candidate comes to the front of the stage, and the player chooses the number of votes.
class PomvelRankingVotePopup : public PopupBase {
public:
    static Task<> Show(Shared<Ballot> ballot, int32_t characterID);

    void OnClick_Plus() { Choose(voteCount + 1); }
    void OnClick_Minus() { Choose(voteCount - 1); }
    void OnClick_Vote();
    using PopupBase::Close;
    void Close() override; // does nothing while votes are being sent
    void OnUpdate() override;

private:
    void InitPopup();
    void Choose(int32_t count);
    bool IsBusy() const { return m_Voting.IsRunning() || !IsPlayable(); }
    Task<> Vote();
    Task<> Celebrate(int32_t tickets);

    Ref<Label> VotingTicketText, NameText, voteCountText;
    Ref<SceneObject> Star, Ticket, Frame;
    Ref<SceneObject> NoTickets;            // explains where to get tickets
    Ref<SceneObject> Audience1, Audience2; // the two alternating halves of the audience
    Ref<AnimationButton> voteButton;
    Shared<Ballot> m_Ballot;
    Task<> m_Voting;
    int32_t m_Candidate = 0, voteCount = 0;
    bool isVoteButton = true; // whether the button can be used
    DESCRIBED(PomvelRankingVotePopup);
};
