/*
 * Shows the dialogs of the power-up challenge, and notes in its save which of them the player
 * knows. Both OnShowDialogBeginEventPowerUp_Enter and Announce mark the start as seen before their
 * dialog opens. End acts only on a challenge with that mark, and keeps it in mPrevSave_PowerUp,
 * where OnShowDialogEndEventPowerUp_Enter looks for it.
 */
#include "home/puzzle/HomePowerUp.h"

#include "assets/LocalizeManager.h"
#include "events/ScheduleManager.h"
#include "home/HomeRequests.h"
#include "home/puzzle/HomeStages.h"
#include "popups/events/PowUpBonusPopup.h"
#include "save/UserData.h"
#include "save/events/EventPowerUpSave.h"
#include "save/player/Player.h"
#include "ui/dialogs/CommonPopup.h"

using Seen = Data::User::IEventSave::FlagBit;

namespace {

Data::User::Player& ThePlayer() { return *Data::UserData::Instance()->mPlayer; }

// Asks players who are at an older stage whether they want to move, since the challenge continues at the newest one.
Task<bool> AgreesToMove() {
    const int32_t newest = ThePlayer().GetLatestNextChallengeStageID(); // below 1 if all are won
    // There is nothing to ask if no stage is left, or if the player is already at the newest one.
    if (newest < 1 || newest == ThePlayer().mCurrentStageID) co_return true;
    co_return co_await CommonPopup::Ask("CommonPopupMini", CommonPopup::ButtonType::OkAndCancel, {},
                                        LocalizeManager::GetWording("COMMON_MOVE_STAGE_DIRECT"));
}

void NoteStart(Data::User::IEventSave& event) {
    event.Set(Seen::WatchedStartPopup);
    Data::UserData::Instance()->SaveEventData();
}

Task<> Explain() { co_await PowUpBonusPopup::Show(PopupManager::CloseType::Back); }

} // namespace

Task<> HomePowerUp::OnEventPowerUp_Enter(HomeGame& home) {
    // AgreesToMove only asks. The move itself is made by OpenLatestStagePlayPopup, once the popup
    // has returned true.
    if (co_await PowUpBonusPopup::Show(PopupManager::CloseType::Back, AgreesToMove))
        home.Stages->OpenLatestStagePlayPopup();
}

Task<> HomePowerUp::OnShowDialogBeginEventPowerUp_Enter(HomeGame& home) {
    const auto event = ScheduleManager::Instance()->mCurrentSave_PowerUp();
    if (!event) co_return;
    NoteStart(*event);
    co_await OnEventPowerUp_Enter(home);
}

Task<> HomePowerUp::Announce() {
    // This isn't a coroutine, so the start is marked and the home's request withdrawn as soon as
    // it is called, not when the caller awaits the task.
    if (!ScheduleManager::Instance()->PowerUpChallengeStartCheck()) return {};
    NoteStart(*ScheduleManager::Instance()->mCurrentSave_PowerUp());
    // Otherwise the home would show it again.
    if (HomeGame::IsExist()) HomeGame::Instance()->Requests->m_PowerUpStartPopupRequest = false;
    return Explain();
}

void HomePowerUp::End(const Shared<Data::User::IEventSave>& event) {
    const auto challenge = event.As<Data::User::EventPowerUpSave>();
    // A challenge whose start the player never saw needs no end either. The second mark makes
    // repeated calls do nothing.
    if (!challenge || !challenge->Has(Seen::WatchedStartPopup) || challenge->Has(Seen::WatchedEndPopup)) return;
    challenge->Set(Seen::WatchedEndPopup);
    ScheduleManager::Instance()->mPrevSave_PowerUp = challenge;
}

void HomePowerUp::OnShowDialogEndEventPowerUp_Enter(HomeGame& home) {
    if (const auto ended = ScheduleManager::Instance()->mPrevSave_PowerUp) ended->Set(Seen::WatchedEndPopup);
    home.ChangeState(HomeGame::STATE::Enter);
}
