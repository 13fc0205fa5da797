/*
 * Lends the home's play buttons to an event screen whose event uses the city's stages. Opening the
 * screen routes the button clicks here, each update shows or hides the buttons, and closing it
 * clears the handlers again. A click on play starts a coroutine that waits for the home's decision
 * and then either leaves the screen or resumes the event. UsesHome guards these steps, since there
 * may be no home at all.
 */
#include "events/frame/HomeStageScreen.h"

#include "engine/async/Reply.h"
#include "engine/objects/RectTransform.h"
#include "events/StageEvent.h"
#include "home/HomeExits.h"
#include "home/HomeHud.h"
#include "home/HomeRequests.h"
#include "home/puzzle/HomePlayButtons.h"
#include "home/puzzle/HomeStages.h"
#include "popups/island/ComingSoonPopup.h"
#include "save/UserData.h"
#include "save/analytics/ActiionLogSaves.h"
#include "save/events/IEventSave.h"
#include "session/StageContext.h"

COMPONENT(HomeStageScreen, BASE(EventScreen), FIELD(PlayButtonArea));

namespace {

// Returns null if the screen is previewed alone.
HomeGame* Home() { return HomeGame::IsExist() ? HomeGame::Instance().Get() : nullptr; }

} // namespace

void HomeStageScreen::Open(bool autoLock, bool muteSe) {
    // Starting from false makes the first update that allows playing count as a change, so the
    // buttons appear.
    m_ShowsPlayButtons = false;
    if (UsesHome()) TakeButtons();
    EventScreen::Open(autoLock, muteSe);
    // Assigns the following analytics records to this event.
    if (UsesHome() && Save()) Data::UserData::Instance()->mActionLogSaves->mLastEventID = Save()->GetActionLogEventID();
}

void HomeStageScreen::Close(bool muteSe) {
    // The handlers capture this screen, so they are cleared before the base class closes it.
    if (UsesHome()) ReturnButtons();
    EventScreen::Close(muteSe);
}

bool HomeStageScreen::UsesHome() const {
    const GameEvent* event = GameEvent::FindByDialog(Id().View());
    const StageEvent* stages = event ? StageEvent::Find(event->Stages) : nullptr;
    // An event without a StageEvent counts as using the home; only HasOwnStages rules it out.
    return Home() && event && !(stages && stages->HasOwnStages);
}

void HomeStageScreen::TakeButtons() {
    constexpr float Width = 330; // of a button
    HomeStages& stages = *Home()->Stages;
    stages.OnClickStagePlayButtonEvent = stages.OnClickMasterStagePlayButtonEvent = [this] { return Play(); };
    stages.OnClickComingsoonButtonEvent = [this] { return TellComingSoon(); };
    Home()->Hud->LendPlayButtons(true);
    // The area grows with the number of active buttons: two give a width of 660. Its height stays.
    if (PlayButtonArea)
        PlayButtonArea->SetSizeDelta(
            {Width * static_cast<float>(Home()->Plays->GetActivePlayButtonsNum()), PlayButtonArea->SizeDelta().y});
}

void HomeStageScreen::ReturnButtons() const {
    HomeStages& stages = *Home()->Stages;
    stages.OnClickStagePlayButtonEvent = stages.OnClickMasterStagePlayButtonEvent =
        stages.OnClickComingsoonButtonEvent = nullptr;
    Home()->Hud->LendPlayButtons(false);
}

void HomeStageScreen::OnUpdate() {
    EventScreen::OnUpdate();
    if (!UsesHome() || !Save()) return;
    const bool canPlay = MayPlay() && (!IsBusy() || IsTeaching());
    // The exchange stores the new state and returns the old one, so the HUD is called only when
    // the state changes.
    if (canPlay != std::exchange(m_ShowsPlayButtons, canPlay)) Home()->Hud->ShowLentButtons(canPlay);
}

Task<> HomeStageScreen::Due() {
    if (UsesHome() && Home()->Requests->m_PossibleNewStageId > 0 && Save()->IsPlayEnable())
        return Home()->Exits->OnShowDialogOpenNewStage_Enter(PopupManager::CloseType::Back);
    return {};
}

bool HomeStageScreen::Play() {
    if (IsBusy() || Home()->IsBusy_Exception()) return false;
    GetStageContext().PushStagePlayLocation = 1;
    // The click is answered at once, while the coroutine waits for the decision.
    Do(FollowStage());
    return true;
}

// Lets the home offer the stage, and handles the result.
Task<> HomeStageScreen::FollowStage() {
    using Define::Stage::EventType;
    const Reply<bool> decided;
    Home()->Stages->OnDecided = decided;
    // If the player declined, the screen stays, and the event's music is played again.
    if (co_await decided.Get()) co_return Leave(Left::Plays);
    Event().PlayMusic(0.2f);
    StageContext& stage = GetStageContext();
    if (stage.TransitionEventDirectRequest != EventType::None && stage.TransitionEventDirectRequest != Event().Stages)
        // The player goes to another event. If this one has ended meanwhile, its result must still be shown.
        co_return Leave(Left::Closed);
    // A request for this very event is already fulfilled here, so it is cleared.
    stage.TransitionEventDirectRequest = EventType::None;
    stage.IsEventDirectShowCheck = false;
}

bool HomeStageScreen::TellComingSoon() {
    Do(ComingSoonPopup::Show(ComingSoonPopup::Type::Puzzle, PopupManager::CloseType::Back));
    return false; // the home's own dialog would close this screen
}
