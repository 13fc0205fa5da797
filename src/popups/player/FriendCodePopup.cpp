/*
 * Serves two modes with one popup: in INPUT the player enters a friend's invitation code, and
 * otherwise the popup presents the rewards for inviting others. A code passes through CleanCode
 * and OnClick_InputCode to the server, whose answer arrives in Accept or Refuse. An accepted code
 * leaves the friend's ID in the player's save before End reports true. m_IsBusy blocks a second
 * request in the meantime, and m_Closed is emptied as it is called, so that the caller gets one
 * result.
 */
#include "popups/player/FriendCodePopup.h"

#include "assets/LocalizeManager.h"
#include "assets/ServerWording.h"
#include "core/RaisedFlag.h"
#include "core/StringUtils.h"
#include "core/define/Migrate.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/TextField.h"
#include "popups/items/RewardUnit.h"
#include "save/UserData.h"
#include "save/player/Player.h"
#include "server/ApiRequest.h"
#include "server/records/SessionRecords.h"
#include "social/FriendManager.h"
#include "ui/dialogs/CommonPopup.h"

COMPONENT(FriendCodePopup, BASE(PopupBase), FIELD(Title), FIELD(Message), FIELD(Rewards), FIELD(Code), FIELD(InputCode),
          FIELD(Invite), FIELD(Crowd), OPERATION(OnClick_InputCode), OPERATION(OnClick_Invite),
          OPERATION(OnClick_Close));

namespace {

using namespace tavro_App_API;
using CloseType = PopupManager::CloseType;

using Define::Migrate::FRIENDCODE_LENGTH;

} // namespace

void FriendCodePopup::Show(Mode mode, const Callback<bool>& closed, const Text& inviteCode) {
    const auto fill = [=](const Ref<FriendCodePopup>& popup) { popup->InitPopup(mode, closed, inviteCode); };
    PopupManager::Instance()->Show<FriendCodePopup>("FriendCodePopup", CloseType::Close, {Process, fill},
                                                    {Process, [closed] { closed(false); }});
}

void FriendCodePopup::InitPopup(Mode mode, const Callback<bool>& closed, const Text& inviteCode) {
    m_Closed = closed;
    // End empties m_Closed before it closes the popup, so this handler doesn't add a false to a
    // result that was already given.
    OnClose.Append(this, [this] { std::exchange(m_Closed, {})(false); }); // if another dialog replaces this one
    m_IsBusy = false;
    const bool isInput = mode == Mode::INPUT;
    // FriendManager must hold its invitation response before the popup is filled.
    const GetFriendInvitationResponse& invitation = *FriendManager::Instance()->mGetFriendInvitationResponse;
    const auto word = [](const char* key) { return LocalizeManager::GetWording(key); };
    Title->SetText(word(isInput ? "OPTIONFRIEND_INVITED_TITLE" : "OPTIONFRIEND_INVITE_TITLE"));
    // Turns seconds into whole days, rounded down but at least 1: 259200 seconds give 3, and 3600
    // seconds give 1 instead of 0.
    Message->SetText(isInput ? StringUtils::SafeFormat(word("OPTIONFRIEND_INVITED_MESS"),
                                                       std::max(invitation.CodeInputReceptionSec / 86400, 1))
                             : StringUtils::SafeFormat(ServerWording::Get("OPTIONFRIEND_INVITE_MESS"),
                                                       invitation.InviteSelfRewardLimit));

    const List<InvitationItemSet>& items = isInput ? invitation.InvitedVisitorReward : invitation.InviteSelfReward;
    // The number of reward slots is fixed. With three slots and two items the third slot is
    // hidden, while items beyond the last slot aren't shown.
    for (int i = 0; i < Rewards.Count(); ++i) {
        Rewards[i]->GetSceneObject()->SetActive(i < items.Count());
        if (i < items.Count()) Rewards[i]->Show(items[i].ItemID, items[i].ItemNum);
    }

    Code->GetSceneObject()->SetActive(isInput);
    InputCode->GetSceneObject()->SetActive(isInput);
    Invite->GetSceneObject()->SetActive(!isInput);
    Crowd->SetActive(!isInput);
    Code->OnChanged.Set(this, &FriendCodePopup::CleanCode);
    Code->SetTextQuietly("");
    // Fills in the code that came with the invitation and also gives the button its first state,
    // since quiet changes don't run the handler.
    CleanCode(inviteCode);
}

void FriendCodePopup::CleanCode(const Text& code) {
    const Text clean = StringUtils::CleanCode(code, FRIENDCODE_LENGTH);
    // Quietly, because this method is itself the handler for changes of the field.
    Code->SetTextQuietly(clean);
    InputCode->SetInteractable(clean.Length16() == FRIENDCODE_LENGTH);
}

void FriendCodePopup::OnClick_InputCode() {
    if (m_IsBusy || StringUtils::CheckBlankString(Code->GetText())) return;
    // If the post returns false, the popup isn't busy and the player can try again.
    m_IsBusy = ApiRequest::PostFriendInvitationAccept(
        {.InvitationCode = Code->GetText()}, {this, &FriendCodePopup::Accept}, {this, &FriendCodePopup::Refuse});
}

void FriendCodePopup::Accept(const Shared<FriendInvitationAcceptResponse>& answer) {
    // End does nothing while the flag is set, so it has to be cleared first.
    m_IsBusy = false;
    // The home screen then sends this friend a request.
    Data::UserData::Instance()->mPlayer->InviteFriendCode = answer->InvitationFriendID;
    // Saved before End, so that the friend's ID is stored by the time the caller hears of the
    // success.
    Data::UserData::Instance()->SavePlayerData();
    End(true);
}

void FriendCodePopup::Refuse(const Shared<ErrorResponse>& error) {
    if (error->Code != ApiRequest::POSTFRIENDINVITE_CODE_INVALIDCODE) {
        m_IsBusy = false; // the player has been told already
        return;
    }
    StartTask(this, TellWrongCode());
}

Task<> FriendCodePopup::TellWrongCode() {
    // The flag is still set from the request. It stays up while the message is shown and is
    // lowered afterwards, so that the player can enter another code.
    const RaisedFlag busy(m_IsBusy);
    co_await CommonPopup::Ask("CommonPopupMini", CommonPopup::ButtonType::Ok,
                              LocalizeManager::GetWording("SYSTEM_ERROR_INPUTNAME_TITLE"),
                              LocalizeManager::GetWording("MIGRATE_ERROR_INVALID_INVITATION_CODE"), CloseType::Hide);
}

void FriendCodePopup::End(bool result) {
    // Sets the flag and tests its old value in one step, so a second call, or one during a
    // request, does nothing.
    if (std::exchange(m_IsBusy, true)) return;
    std::exchange(m_Closed, {})(result);
    Close();
}
