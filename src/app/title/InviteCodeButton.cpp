/*
 * Shows how long a new player may still enter a friend's code, takes the code in a dialog and
 * hands out the presents. A tap or a link leads to InputInviteCode, which turns to AskForCode
 * while SecondsLeft is above 0 and to Refuse otherwise; an accepted code goes on to Reward. These
 * steps share the invitation response held by FriendManager, which brings both the time limit and
 * the presents, and the player's GotInvitedReward, which ends the offer.
 */
#include "app/title/InviteCodeButton.h"

#include "analytics/FriendLogs.h"
#include "app/title/GameStateTitle.h"
#include "app/title/TitleScreen.h"
#include "assets/LocalizeManager.h"
#include "core/DateTimeUtil.h"
#include "core/RaisedFlag.h"
#include "core/StringUtils.h"
#include "core/define/ActionLog.h"
#include "core/define/Item.h"
#include "design/items/ItemHelper.h"
#include "engine/async/Reply.h"
#include "engine/text/Format.h"
#include "engine/ui/Label.h"
#include "popups/player/FriendCodePopup.h"
#include "save/SaveSnapshot.h"
#include "save/UserData.h"
#include "save/items/Item.h"
#include "save/player/Player.h"
#include "server/records/FriendRecords.h"
#include "session/ServiceState.h"
#include "social/FriendManager.h"
#include "social/UserDataManager.h"
#include "ui/dialogs/CommonPopup.h"
#include "ui/dialogs/OfflineWarningPopup.h"
#include "ui/dialogs/PopupManager.h"

COMPONENT(InviteCodeButton, FIELD(InviteCode), FIELD(RemainTime), OPERATION(OnClick_InviteCode));

namespace {

Data::User::Player& ThePlayer() { return *Data::UserData::Instance()->mPlayer; }

} // namespace

// Counts from the start of the player's game: with a limit of 259200 seconds and a game begun
// 200000 seconds ago, 59200 are left. Until the invitation response is there or while SupportID is
// empty, the result is 0, which hides the button.
int64_t InviteCodeButton::SecondsLeft() const {
    const Data::User::Player& player = ThePlayer();
    const auto invitation = FriendManager::Instance()->mGetFriendInvitationResponse;
    if (!invitation || invitation->CodeInputReceptionSec <= 0 || player.SupportID.IsEmpty()) return 0;
    if (player.IsReviewServer() || player.GotInvitedReward) return 0;
    return std::max<int64_t>(player.StartTime + invitation->CodeInputReceptionSec - DateTimeUtil::NowSeconds(), 0);
}

void InviteCodeButton::OnUpdate() {
    const int64_t left = SecondsLeft();
    // Touches the UI only when the number of seconds changes. m_ShownSeconds starts at -1, which
    // SecondsLeft can't return, so the first update applies in any case, even with 0 left.
    if (std::exchange(m_ShownSeconds, left) == left) return;
    InviteCode->SetActive(left > 0);
    if (left > 0) RemainTime->SetText(DateTimeUtil::RemainTimeMsg(left).Message);
}

void InviteCodeButton::OnClick_InviteCode() {
    const Ref<TitleScreen> screen = GetSceneObject()->GetComponent<TitleScreen>(Search::Above);
    // Without a title from Ready() the tap is ignored. A code that came with a link is filled in
    // here too, but the tap still counts as the button's.
    if (const Ref<GameStateTitle> title = screen ? screen->Ready() : nullptr)
        StartTask(this, InputInviteCode(title->inviteCodeOnDeeplink, false));
}

Task<> InviteCodeButton::InputInviteCode(Text code, bool isFromLink) {
    if (m_IsOpen) co_return;
    const RaisedFlag open(m_IsOpen);
    if (GetService().OfflineMode) {
        co_await OfflineWarningPopup::Show(OfflineWarningPopup::MODE::NORMAL);
    } else {
        const Ref<FriendManager> friends = FriendManager::Instance();
        // If the title's request has failed.
        if (!friends->mGetFriendInvitationResponse) co_await friends->GetFriendInvitation();
        // Asked only after the request above, because SecondsLeft is 0 without its response. A
        // link can also lead here while the button is hidden.
        if (SecondsLeft() > 0) co_await AskForCode(code, isFromLink);
        else co_await Refuse();
    }
}

Task<> InviteCodeButton::AskForCode(Text code, bool isFromLink) {
    const Reply<> accepted;
    FriendCodePopup::Show(FriendCodePopup::Mode::INPUT, accepted, code);
    const bool isAccepted = co_await accepted.Get();
    // The presents are added and saved before the message appears, so closing the program while it
    // is open doesn't lose them.
    const Text rewards = isAccepted ? Reward() : Text();
    ActionLog::Send_friend_code_dialog(
        {.type = isFromLink ? 1 : 2, .result = isAccepted, ._friend_id = ThePlayer().InviteFriendCode});
    // Empty if the code wasn't accepted, or if Reward found no invitation response.
    if (!rewards.IsEmpty())
        co_await CommonPopup::Ask("CommonPopupMini", CommonPopup::ButtonType::Ok,
                                  LocalizeManager::GetWording("OPTIONFRIEND_PRESENT_TITLE"), rewards);
}

Task<> InviteCodeButton::Refuse() {
    const auto invitation = FriendManager::Instance()->mGetFriendInvitationResponse;
    if (!invitation) co_return; // the player has already seen a connection error
    // Whole days, rounded down but at least 1: 259200 seconds give 3, and 43200 give 1 instead of
    // 0.
    const Text text = StringUtils::SafeFormat(LocalizeManager::GetWording("OPTIONFRIEND_INVITED_LATE"),
                                              std::max(invitation->CodeInputReceptionSec / 86400, 1));
    co_await CommonPopup::Ask("CommonPopupMini", CommonPopup::ButtonType::Ok,
                              LocalizeManager::GetWording("OPTIONFRIEND_INVITED_TITLE"), text);
}

Text InviteCodeButton::Reward() {
    const Shared<Data::UserData> data = Data::UserData::Instance();
    // From here on SecondsLeft returns 0, so the button disappears and the code can't be entered
    // again.
    data->mPlayer->GotInvitedReward = true;
    const auto invitation = FriendManager::Instance()->mGetFriendInvitationResponse;
    if (!invitation) return "";
    Text body = LocalizeManager::GetWording("OPTIONFRIEND_INVITE_REWORD_MESS");
    for (const tavro_App_API::InvitationItemSet& item : invitation->InvitedVisitorReward) {
        const auto grant = [&] {
            data->mItem->AddItemWithActionLog(item.ItemID, item.ItemNum,
                                              Define::ActionLog::GET_SPOT::FrendInviteReceiveReward, 0, 0, false);
        };
        // A present that couldn't be added is left out of the message and of the jewel effect, and
        // the others are still granted.
        if (!Data::SaveSnapshot::Try("A present for a friend's code", grant)) continue;
        if (item.ItemID == static_cast<int32_t>(Define::Item::Id::FreeJewel))
            // The home screen shows them flying to the counter.
            UserDataManager::Instance()->AddNeedEffectJewels(item.ItemNum, false);
        body = body + "\n" + ItemHelper::GetName(item.ItemID) + " x" + ToText(item.ItemNum);
    }
    ActionLog::SendStack();
    // One save after the loop stores the flag together with the presents.
    UserDataManager::Instance()->Save();
    return body;
}
