/*
 * Runs the voting screen around one shared Ballot. Fill creates it with a poster for each
 * candidate; a tap on a poster leads to Vote, which lends the ballot to the voting dialog and
 * refreshes the counts afterwards. Due hands out the pending messages, and OnUpdate polls the
 * tickets and whether the vote is open, so a change needs no notification.
 */
#include "events/vote/PomvelVotePopup.h"

#include "assets/LocalizeManager.h"
#include "characters/CompanionPicture.h"
#include "engine/text/Format.h"
#include "engine/ui/Label.h"
#include "events/ScheduleManager.h"
#include "events/vote/Ballot.h"
#include "events/vote/PomvelItemUnitController.h"
#include "events/vote/PomvelRankingVotePopup.h"
#include "events/vote/PomvelUnitListVerticalViewController.h"
#include "save/events/PopularityVoteEventSave.h"
#include "ui/dialogs/CommonPopup.h"

COMPONENT(PomvelVotePopup, BASE(EventScreen), FIELD(VotingTicketText), FIELD(NameText), FIELD(PointText), FIELD(Star),
          FIELD(Challenge), FIELD(Hint), FIELD(Posters), OPERATION(OnClick_Challenge));

void PomvelVotePopup::Fill() {
    Star->SetActive(true);
    const Ref<ScheduleManager> schedules = ScheduleManager::Instance();
    m_Ballot = New<Ballot>(schedules->mCurrentSchedule_PopularityVoteData, schedules->mCurrentSave_PopularityVote());
    // The messages belong to a ballot, so a new one lets Due tell them again.
    m_HasToldTakenPlaces = m_HasToldLoose = false;
    Posters->ClearData();
    for (const int32_t candidate : m_Ballot->Candidates())
        Posters->AddData(New<PomvelUnitListVerticalViewData>(PomvelUnitListVerticalViewData{
            .characterID = candidate,
            .Votes = m_Ballot->VotesFor(candidate),
            .OnClick = [this](int32_t chosen) { Do(Vote(chosen)); },
        }));
    Posters->UpdateView();
    Posters->ResetScrollPosition(1);
    ShowFavourite();
}

void PomvelVotePopup::ShowFavourite() {
    const int32_t favourite = m_Ballot->Favourite();
    // Without candidates the favourite is 0, and the stage is left as it is.
    if (favourite < 1) return;
    CompanionPicture::ShowMewkin(Star, favourite, "dance");
    NameText->SetText(PomvelItemUnitController::NameOf(favourite));
    PointText->SetText(Format(LocalizeManager::GetWording("POMVELRANKING_VOTES"), m_Ballot->VotesFor(favourite)));
}

void PomvelVotePopup::ShowVotes() {
    for (const auto& poster : Posters->GetItemListData()) {
        const int32_t votes = m_Ballot->VotesFor(poster->characterID);
        // If a poster goes from 2 to 5 votes, the exchange stores 5 and returns 2, so the row is
        // marked. The |= keeps a mark that is still set from before.
        poster->IsUpdate |= std::exchange(poster->Votes, votes) != votes;
    }
    ShowFavourite();
}

void PomvelVotePopup::OnUpdate() {
    EventScreen::OnUpdate();
    // There is no ballot until Fill has run.
    if (!m_Ballot) return;
    VotingTicketText->SetText(ToText(m_Ballot->Tickets()));
    for (const Ref<SceneObject>& part : {Challenge, Hint}) part->SetActive(m_Ballot->IsOpen());
}

Task<> PomvelVotePopup::Due() {
    // Gives one task per call, with the loose votes first; taken places wait for a later call.
    // Each flag is set only when there is something to tell, since the exchange isn't reached
    // otherwise.
    if (m_Ballot->HasLoose() && !std::exchange(m_HasToldLoose, true)) return TellLoose();
    if (m_Ballot->TakenPlaces().IsEmpty() || std::exchange(m_HasToldTakenPlaces, true)) return {};
    return TellTakenPlaces();
}

Task<> PomvelVotePopup::TellLoose() {
    co_await m_Ballot->TellLoose();
    ShowVotes();
}

// Warns of a mistake in the design, which would hide a candidate.
Task<> PomvelVotePopup::TellTakenPlaces() {
    for (const int32_t place : m_Ballot->TakenPlaces())
        co_await CommonPopup::Ask("CommonPopupMini", CommonPopup::ButtonType::Ok, "",
                                  Format("表示順番が重複した値になっています : {0}", place));
}

Task<> PomvelVotePopup::Vote(int32_t characterID) {
    Star->SetActive(false); // makes room for the next one
    co_await PomvelRankingVotePopup::Show(m_Ballot, characterID);
    Star->SetActive(true);
    // This also runs when the player leaves the dialog without voting; unchanged rows then get no
    // new mark.
    ShowVotes();
}
