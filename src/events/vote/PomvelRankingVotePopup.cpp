#include "events/vote/PomvelRankingVotePopup.h"

#include "assets/LocalizeManager.h"
#include "characters/CompanionPicture.h"
#include "engine/text/Format.h"
#include "engine/ui/Label.h"
#include "events/vote/Ballot.h"
#include "events/vote/PomvelItemUnitController.h"
#include "ui/buttons/AnimationButton.h"
#include "ui/dialogs/CommonPopup.h"

COMPONENT(PomvelRankingVotePopup, BASE(PopupBase), FIELD(VotingTicketText), FIELD(NameText), FIELD(voteCountText),
          FIELD(Star), FIELD(voteButton), OPERATION(OnClick_Plus), OPERATION(OnClick_Minus), OPERATION(OnClick_Vote));

Task<> PomvelRankingVotePopup::Show(Shared<Ballot> ballot, int32_t characterID) {
    const auto fill = [=](const Ref<PomvelRankingVotePopup>& popup) {
        popup->m_Ballot = ballot;
        popup->m_Candidate = characterID;
        popup->InitPopup();
    };
    co_await PopupManager::Instance()->ShowAndWait<PomvelRankingVotePopup>(PopupManager::CloseType::Back, fill);
}

void PomvelRankingVotePopup::InitPopup() {
    m_Voting = {};
    isVoteButton = true;
    NameText->SetText(PomvelItemUnitController::NameOf(m_Candidate));
    CompanionPicture::ShowMewkin(Star, m_Candidate, "idle01");
    Choose(0);
}

void PomvelRankingVotePopup::Choose(int32_t count) {
    if (m_Voting.IsRunning()) return;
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
    if (co_await m_Ballot->Give(m_Candidate, voteCount) < 1) co_return;
    CompanionPicture::ShowMewkin(Star, m_Candidate, "dance");
    co_await CommonPopup::Ask("PomvelRankingSubmitPopup", CommonPopup::ButtonType::Ok,
                              LocalizeManager::GetWording("POMVELRANKING_THANKS_TITLE"));
    PopupBase::Close();
}

void PomvelRankingVotePopup::Close() {
    if (!IsBusy()) PopupBase::Close();
}
