/*
 * Fills the invitation page from the friend service's response and the save, and hands the
 * player's code out through the clipboard or the share notice. Both buttons take the code from the
 * label that Open fills, so Open has to run before either is tapped. Opening the page also sets
 * the flag in the save that IsNew reads.
 */
#include "popups/player/FriendInvitePage.h"

#include "analytics/FriendLogs.h"
#include "assets/LocalizeManager.h"
#include "assets/ServerWording.h"
#include "core/StringUtils.h"
#include "engine/platform/Desktop.h"
#include "engine/ui/Label.h"
#include "popups/items/RewardUnit.h"
#include "save/UserData.h"
#include "save/island/Island.h"
#include "save/player/Player.h"
#include "server/records/FriendRecords.h"
#include "social/FriendManager.h"
#include "ui/dialogs/CommonPopup.h"
#include "ui/dialogs/ShareNotice.h"

COMPONENT(FriendInvitePage, FIELD(Message), FIELD(TextMyInviteID), FIELD(Rewards), OPERATION(OnClick_CopyInviteCode),
          OPERATION(OnClick_SendInviteMessage));

namespace {

enum : int32_t { Sent = 1, Copied }; // for the analytics

Data::UserData& Save() { return *Data::UserData::Instance(); }

} // namespace

bool FriendInvitePage::IsOffered() {
    return !Save().mPlayer->IsReviewServer() && Save().mIsland->IsPassedProgressKey("S0002_03");
}

// InviteTabFirstTime becomes true when the page is first opened, so the page counts as new while
// the flag is still false.
bool FriendInvitePage::IsNew() { return IsOffered() && !Save().mPlayer->InviteTabFirstTime; }

void FriendInvitePage::Open() {
    const auto invitation = FriendManager::Instance()->mGetFriendInvitationResponse;
    // Without a response the count is 0, which hides all reward units. With 2 rewards and 3 units,
    // units 0 and 1 are filled and unit 2 is hidden.
    const int32_t count = invitation ? invitation->InviteSelfReward.Count() : 0;
    for (int32_t i = 0; i < Rewards.Count(); ++i) {
        Rewards[i]->GetSceneObject()->SetActive(i < count);
        if (i < count)
            Rewards[i]->Show(invitation->InviteSelfReward[i].ItemID, invitation->InviteSelfReward[i].ItemNum);
    }
    Message->SetText(invitation ? StringUtils::SafeFormat(ServerWording::Get("OPTIONFRIEND_INVITE_MESS"),
                                                          invitation->InviteSelfRewardLimit)
                                : Text(""));
    TextMyInviteID->SetText(Save().mPlayer->InviteCode);
    // The exchange sets the flag and returns its old value, so the save is written only at the
    // first opening.
    if (std::exchange(Save().mPlayer->InviteTabFirstTime, true)) return;
    Save().SavePlayerData();
}

void FriendInvitePage::OnClick_CopyInviteCode() {
    Desktop::Get().SetClipboard(TextMyInviteID->GetText().View());
    ActionLog::Send_friend_invite_tap({.type = Copied});
    // The lambda captures nothing because its closure is gone once this method returns, while the
    // coroutine may still be waiting for the popup.
    const auto tell = []() -> Task<> {
        co_await CommonPopup::Ask("CommonPopupMini", CommonPopup::ButtonType::Ok, "",
                                  LocalizeManager::GetWording("COMMON_INVITATION_ID_COPIED"));
    };
    StartTask(this, tell());
}

void FriendInvitePage::OnClick_SendInviteMessage() {
    ActionLog::Send_friend_invite_tap({.type = Sent});
    const Text invitation = LocalizeManager::GetWording("OPTIONFRIEND_INVITE_MESS_2");
    StartTask(this, ShareNotice::Share("", StringUtils::SafeFormat(invitation, TextMyInviteID->GetText())));
}
