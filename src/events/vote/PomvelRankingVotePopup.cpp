/*
 * Lets the player choose a number of votes for one candidate and sends them through the Ballot.
 * Show sets the ballot and the candidate before InitPopup, which reads both. The plus and minus
 * buttons go through Choose, and OnClick_Vote starts a task that sends, celebrates, thanks and
 * closes. While that task runs, IsBusy blocks a second vote and closing by the player.
 */
#include "events/vote/PomvelRankingVotePopup.h"

#include "assets/LocalizeManager.h"
#include "characters/CompanionPicture.h"
#include "engine/async/Wait.h"
#include "engine/objects/Instantiate.h"
#include "engine/text/Format.h"
#include "engine/tween/TransformTweens.h"
#include "engine/ui/Label.h"
#include "events/vote/Ballot.h"
#include "events/vote/PomvelItemUnitController.h"
#include "ui/buttons/AnimationButton.h"
#include "ui/dialogs/CommonPopup.h"

COMPONENT(PomvelRankingVotePopup, BASE(PopupBase), FIELD(VotingTicketText), FIELD(NameText), FIELD(voteCountText),
          FIELD(Star), FIELD(Ticket), FIELD(Frame), FIELD(NoTickets), FIELD(Audience1), FIELD(Audience2),
          FIELD(voteButton), OPERATION(OnClick_Plus), OPERATION(OnClick_Minus), OPERATION(OnClick_Vote));

Task<> PomvelRankingVotePopup::Show(Shared<Ballot> ballot, int32_t characterID) {
    const auto fill = [=](const Ref<PomvelRankingVotePopup>& popup) {
        popup->m_Ballot = ballot;
        popup->m_Candidate = characterID;
        popup->InitPopup();
    };
    co_await PopupManager::Instance()->ShowAndWait<PomvelRankingVotePopup>(PopupManager::CloseType::Back, fill);
}

void PomvelRankingVotePopup::InitPopup() {
    // Must come before Choose(0), which changes nothing while m_Voting is running.
    m_Voting = {};
    // No votes are chosen at first, so the next OnUpdate finds canVote false, sees a difference
    // from this true and disables the button.
    isVoteButton = true;
    NameText->SetText(PomvelItemUnitController::NameOf(m_Candidate));
    CompanionPicture::ShowMewkin(Star, m_Candidate, "idle01");
    NoTickets->SetActive(m_Ballot->Tickets() < 1 && m_Ballot->IsOpen());
    Choose(0);
}

void PomvelRankingVotePopup::Choose(int32_t count) {
    if (m_Voting.IsRunning()) return;
    // With 3 tickets, plus at 3 asks for 4 and stays at 3; minus at 0 asks for -1 and stays at 0.
    voteCount = std::clamp(count, 0, m_Ballot->Tickets());
    voteCountText->SetText(ToText(voteCount));
}

void PomvelRankingVotePopup::OnUpdate() {
    if (!m_Ballot) return;
    VotingTicketText->SetText(ToText(m_Ballot->Tickets()));
    const bool canVote = voteCount > 0 && m_Ballot->IsOpen();
    if (std::exchange(isVoteButton, canVote) != canVote) voteButton->SetInteractable(canVote);
}

void PomvelRankingVotePopup::OnClick_Vote() {
    if (!IsBusy()) m_Voting = StartTask(this, Vote());
}

Task<> PomvelRankingVotePopup::Vote() {
    const int32_t counted = co_await m_Ballot->Give(m_Candidate, voteCount);
    // Without a counted vote the dialog stays open, and the player can try again.
    if (counted < 1) co_return;
    co_await Celebrate(counted);
    co_await CommonPopup::Ask("PomvelRankingSubmitPopup", CommonPopup::ButtonType::Ok,
                              LocalizeManager::GetWording("POMVELRANKING_THANKS_TITLE"));
    // The override of Close would do nothing here, because m_Voting is still running this very
    // task.
    PopupBase::Close();
}

// The tickets fly to the cat one after another, and the audience hops.
Task<> PomvelRankingVotePopup::Celebrate(int32_t tickets) {
    constexpr int32_t Most = 8;
    constexpr float Arc = 160, Flight = 0.5f, Apart = 0.08f, Hop = 64, Cheer = 1.2f;
    const Ref<Transform> place = Frame->GetTransform();
    // For 20 votes only 8 tickets fly. Starting them takes 8 * 0.08 = 0.64 seconds, and the wait
    // after the loop lets the last one land before the dance.
    for (int32_t i = 0; i < std::min(tickets, Most); ++i) {
        const Ref<Transform> ticket = Instantiate(Ticket, place)->GetTransform();
        ticket->SetPosition(Ticket->GetTransform()->Position());
        TweenLocalJump(ticket, place->ToLocal(Star->GetTransform()->Position()), Arc, 1, Flight)
            .OnComplete(ticket, [ticket] { Destroy(ticket->GetSceneObject()); });
        co_await Seconds(Apart);
    }
    co_await Seconds(Flight);
    CompanionPicture::ShowMewkin(Star, m_Candidate, "dance");
    // The halves make 3 and 4 hops in the same 1.2 seconds, which puts them out of step. Each
    // lands where it stood.
    int32_t hops = 3;
    for (const Ref<SceneObject>& half : {Audience1, Audience2})
        TweenLocalJump(half->GetTransform(), half->GetTransform()->LocalPosition(), Hop, hops++, Cheer);
    co_await Seconds(Cheer);
}

void PomvelRankingVotePopup::Close() {
    if (!IsBusy()) PopupBase::Close();
}
