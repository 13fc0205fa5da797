/*
 * Exchanges news with the server in the background of the home. Send starts the uploads that need
 * no answer, then awaits the questions one after another, ending with the friend's invitation.
 * Flags in the player's save remember what is still to be sent, so a later call takes up only what
 * is left. LookForServer is the counterpart for offline mode and shares a flag in the service
 * state, which keeps its message from appearing twice.
 */
#include "home/HomeReports.h"

#include "analytics/FriendLogs.h"
#include "core/DateTimeUtil.h"
#include "core/define/OtherFlag.h"
#include "home/HomePause.h"
#include "save/UserData.h"
#include "save/island/Island.h"
#include "save/items/Item.h"
#include "save/player/Player.h"
#include "server/ApiRequest.h"
#include "server/records/FriendRecords.h"
#include "session/ServiceState.h"
#include "social/FriendManager.h"
#include "social/UserDataManager.h"
#include "ui/dialogs/OfflineWarningPopup.h"
#include "ui/dialogs/PopupManager.h"

using Flag = Define::OtherFlag::Id;
using namespace tavro_App_API;

namespace {

constexpr CallOptions Quietly{.Mute = true};

Data::UserData& Save() { return *Data::UserData::Instance(); }
Data::User::Player& ThePlayer() { return *Save().mPlayer; }

// Asks the server whether there is a new version or a maintenance. The home shows a notice when it next looks for the
// next screen.
Task<> AskForNews(HomeGame& home) {
    constexpr int64_t SecondsBetween = 900;
    ServiceState& service = GetService();
    // Up to and including 900 seconds, a quarter of an hour, the last answer is good enough; from
    // 901 on the server is asked again.
    if (DateTimeUtil::NowSeconds() - service.LastVersionCheckTime.UnixSeconds() <= SecondsBetween) co_return;
    co_await ApiRequest::VersionCheck();
    service.LastVersionCheckTime = DateTimeUtil::Now();
    // A busy home is not interrupted. The request flags are not cleared here, so they can still be
    // found afterwards.
    if ((service.RequestAppUpdatePopup || service.RequestMaintenancePopup) && !home.IsBusy())
        home.ChangeState(HomeGame::STATE::Enter);
}

// Sends what other players see of this one. If a request fails, it is repeated later.
void TellOfPlayer() {
    constexpr int32_t HoursBetween = 24;
    if (ThePlayer().OtherFlag.IsOn(Flag::OfflineAPIRequest)) {
        // Cleared and saved before the requests go out: if the flag is set again while they run,
        // that must not be overwritten.
        ThePlayer().OtherFlag.Off(Flag::OfflineAPIRequest);
        Save().SavePlayerData();
        FriendManager::SendPutMeLevel();
        FriendManager::SendPutMeProfile();
        FriendManager::SendPutMeIsland();
    } else if (ThePlayer().OtherFlag.IsOn(Flag::FirstLogined) &&
               DateTimeUtil::BetweenHours(ThePlayer().LastPutMeLevel, DateTimeUtil::Now()) >= HoursBetween) {
        FriendManager::SendPutMeLevel();
    }
}

void TellOfHonors() {
    constexpr int32_t First = 200, Last = 299;
    if (!ThePlayer().HonorRewardApiRequestFlg) return;
    auto honors = List<int32_t>::Empty();
    // Both ends are included, and an id is listed once however many the player has: two of 203 and
    // one of 250 give 203 and 250.
    for (int32_t id = First; id <= Last; ++id)
        if (Save().mItem->GetItemNum(id) > 0) honors.Add(id);
    PopupManager::Instance()->SendHonorRewards(honors);
}

// Sends a request to the friend who has invited the player, and tells the server when the player has come far enough.
Task<> AnswerInvitation() {
    constexpr int32_t ByInvitation = 2; // for the analytics
    const Text friendId = ThePlayer().InviteFriendCode;
    // Without a friend's code there is no invitation to answer, and during a visit it has to wait.
    if (friendId.IsEmpty() || FriendManager::IsVisiting()) co_return;
    const Ref<FriendManager> friends = FriendManager::Instance();
    // The request stands last in the condition, so it is made only if the other tests hold. Its
    // flag is saved only after success, so a failure leaves it open for the next call.
    if (!ThePlayer().InviteFriendRequestSend && ThePlayer().OtherFlag.IsOn(Flag::InputName) &&
        co_await ApiRequest::PostFriendRequestsFromMeSend.Ask(friendId, Quietly)) {
        ThePlayer().InviteFriendRequestSend = true;
        Save().SavePlayerData();
        ActionLog::Send_friend_req(
            {.req_seg = ByInvitation, .friends = friends->GetFriendInfoDataDic_FriendCount(), ._friend_id = friendId});
    }
    const Shared<GetFriendInvitationResponse> invitation = friends->mGetFriendInvitationResponse;
    // Independent of the step above, with a flag of its own. The response may be missing, so it is
    // tested before its fields are read.
    if (!ThePlayer().InviteAchievementSend && invitation && invitation->CodeInputReceptionSec > 0 &&
        Save().mIsland->IsPassedProgressId(invitation->CompleteProgressID) &&
        co_await ApiRequest::PutFriendInvitationComplete.Ask(Quietly)) {
        ThePlayer().InviteAchievementSend = true;
        Save().SavePlayerData();
    }
}

} // namespace

Task<> HomeReports::LookForServer(HomeGame& home) {
    constexpr float SecondsBetween = 180;
    while (!GetService().HasToldOfServer) {
        const bool isBack = co_await OfflineWarningPopup::IsServerBack();
        if (isBack) co_await Until([&] { return !home.IsBusy(); });
        // The exchange sets the flag before the popup is awaited and returns the old value. If
        // another call has told the player during the wait for an idle home, this one gets true,
        // takes the other branch and then leaves the loop.
        if (isBack && !std::exchange(GetService().HasToldOfServer, true)) {
            // Lives until the popup has closed, at the end of this block.
            const HomePause pause(home);
            co_await OfflineWarningPopup::Show(OfflineWarningPopup::MODE::CUSTOM, PopupManager::CloseType::Back,
                                               OfflineWarningPopup::ServerIsBack);
        } else {
            co_await Seconds(SecondsBetween);
        }
    }
}

Task<> HomeReports::Send(HomeGame& home) {
    if (GetService().OfflineMode) co_return;
    // This and the next two calls are not awaited, so they don't delay the questions below.
    UserDataManager::Instance()->UploadSave({}, {}, {.Mute = true});
    TellOfPlayer();
    TellOfHonors();
    co_await AskForNews(home);
    const Ref<FriendManager> friends = FriendManager::Instance();
    // The title continues without the list.
    if (!friends->LastGetFriendsRequestSuccess) co_await friends->GetFriendList(true);
    co_await friends->GetReceptionList(true);
    co_await friends->GetFriendsRequestList(true);
    co_await friends->GetFriendInvitation(true);
    // Comes after the invitation has been asked for, since it reads the response that the friend
    // manager holds.
    co_await AnswerInvitation();
}
