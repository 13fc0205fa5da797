/*
 * Decides when the player is asked to invite friends, to back up the game or to send friend
 * requests, and runs these prompts. The last two need an answer from the server: LacksBackup and
 * HasSuggestions start a task and can say no at first. The task leaves its answer in the home's
 * Requests and sends the home back to Enter, where the next call finds it. Each prompt saves its
 * time before it opens, so that closing the game during it does not bring it back at once.
 */
#include "home/HomeLeads.h"

#include "analytics/FriendLogs.h"
#include "core/DateTimeUtil.h"
#include "engine/async/Reply.h"
#include "home/HomeEntry.h"
#include "home/HomeRequests.h"
#include "home/player/HomeVisit.h"
#include "popups/player/DataTransferPopup.h"
#include "popups/player/FriendAddMorePopup.h"
#include "popups/player/FriendCodePopup.h"
#include "popups/player/FriendInvitePage.h"
#include "popups/player/MigrateManager.h"
#include "popups/player/OptionFriendPopup.h"
#include "popups/player/RecommendDataSavePopup.h"
#include "save/UserData.h"
#include "save/player/Player.h"
#include "server/ApiRequest.h"
#include "server/records/FriendRecords.h"
#include "session/MasterDataLoader.h"
#include "session/ServiceState.h"
#include "social/FriendManager.h"
#include "ui/dialogs/PopupManager.h"

namespace {

constexpr int64_t Hour = 3600, Day = 24 * Hour;
constexpr int64_t DaysBetweenRequests = 30, DaysBetweenBackups = 7;

Data::UserData& Save() { return *Data::UserData::Instance(); }

bool IsFirstLook(const HomeGame& home) {
    // Limits new questions to the start of a visit. Answers that arrive later are read from
    // Requests, without this check. The test for FriendManager also protects the callers that use
    // its instance afterwards.
    return home.Entry->mOnEnterCnt <= 1 && MasterDataLoader::IsRemoteDataLoaded && !GetService().OfflineMode &&
           FriendManager::IsExist();
}

// Returns whether it is time for an invitation: each day for new players, and every four days later.
bool IsTimeToInvite() {
    const Data::User::Player& player = *Save().mPlayer;
    const int64_t now = DateTimeUtil::NowSeconds(), age = now - player.StartTime;
    const int64_t last = player.LeadInviteFriendsPrevTime;
    // In the first 24 hours there is no invitation at all.
    if (age < Day) return false;
    // 90 hours are a little less than four days, so the player need not come back at the same
    // hour. After a prompt on Monday at 20:00, the next is due from Friday at 14:00.
    if (age >= 7 * Day) return now - last >= 90 * Hour;
    return DateTimeUtil::IsNextDayRocket(DateTime::FromUnixSeconds(last), DateTimeUtil::Now());
}

// Asks the server for players whom the player could invite as friends. The player can act in the meantime.
Task<> LookForFriends(HomeGame& home) {
    constexpr int32_t Most = 20;
    const auto answer = co_await tavro_App_API::ApiRequest::GetRaidFriendsCandidates.Ask(Most, {.Mute = true});
    if (!answer || answer->CandidateList.IsEmpty()) co_return; // it is tried again the next time
    for (const auto& candidate : answer->CandidateList) home.Requests->SuggestedFriends.Add(candidate.FriendID);
    // If the player has opened a screen in the meantime, it is not interrupted. The suggestions
    // stay in Requests until the home looks for its next screen.
    if (!home.IsBusy()) home.ChangeState(HomeGame::STATE::Enter);
}

// Asks the server whether the game has a backup. A linked account is as good as a code. The player can act in the
// meantime, and sees only one of these prompts per visit.
Task<> LookForBackup(HomeGame& home, bool areRequestsDue) {
    if (co_await DataTransferPopup::HasLink()) { // also if that is unknown; the next visit asks again
        if (areRequestsDue) co_await LookForFriends(home);
        co_return;
    }
    home.Requests->LacksBackup = true;
    if (!home.IsBusy()) home.ChangeState(HomeGame::STATE::Enter);
}

} // namespace

bool HomeLeads::IsInvitationDue(HomeGame& home) {
    if (!IsFirstLook(home) || !FriendInvitePage::IsOffered()) return false;
    const auto invitation = FriendManager::Instance()->mGetFriendInvitationResponse;
    // No invitation if all rewards for inviting are used up or the list of friends is full.
    return invitation && invitation->InvitedVisitorCompleteCount < invitation->InviteSelfRewardLimit &&
           invitation->FriendCount < FriendManager::FRIEND_MAX && IsTimeToInvite();
}

bool HomeLeads::IsBackupDue(HomeGame& home) {
    const Data::User::Player& player = *Save().mPlayer;
    return IsFirstLook(home) && player.MigratePassCode.IsEmpty() && Save().mIsland->IsPassedProgressKey("S0002_06") &&
           DateTimeUtil::BetweenDays0_Rocket(DateTime::FromUnixSeconds(player.LeadBackupPrevTime),
                                             DateTimeUtil::Now()) >= DaysBetweenBackups;
}

bool HomeLeads::LacksBackup(HomeGame& home) {
    // Whether requests are due is decided now and handed to the task. When the server has
    // answered, the home may have entered Enter again, and IsFirstLook would say no.
    if (!home.Requests->LacksBackup && IsBackupDue(home)) StartTask(&home, LookForBackup(home, AreRequestsDue(home)));
    // The player may have got a code or linked an account since the server was asked.
    return std::exchange(home.Requests->LacksBackup, false) && Save().mPlayer->MigratePassCode.IsEmpty() &&
           !DataTransferPopup::IsLinkNoted();
}

bool HomeLeads::AreRequestsDue(HomeGame& home) {
    // IsFirstLook must come first, since it makes sure that the FriendManager used below exists.
    if (!IsFirstLook(home) || !Save().mIsland->IsPassedProgressKey("S0002_06")) return false;
    const FriendManager& friends = *FriendManager::Instance();
    // Without both lists from the server the count below could be too low.
    if (!friends.LastGetFriendsRequestSuccess || !friends.LastSendFriendRequestsFromMeRequestSuccess) return false;
    // Requests without an answer take up places too: 27 friends and 3 requests count as 30.
    const int32_t asked = friends.m_FriendRequestsFromMeList->Users.Count();
    return friends.GetFriendInfoDataDic_FriendCount() + asked < FriendManager::FRIEND_MAX &&
           DateTimeUtil::BetweenDays0_Rocket(DateTime::FromUnixSeconds(Save().mPlayer->AutoFriendRequestPrevTime),
                                             DateTimeUtil::Now()) >= DaysBetweenRequests;
}

bool HomeLeads::HasSuggestions(HomeGame& home) {
    const bool hasSome = !home.Requests->SuggestedFriends.IsEmpty();
    // If a backup is due, LookForBackup asks for friends itself when it finds a link, so this must
    // not ask a second time. hasSome was read before the task starts, so the suggestions are
    // reported by a later call.
    if (!hasSome && !IsBackupDue(home) && AreRequestsDue(home)) StartTask(&home, LookForFriends(home));
    return hasSome;
}

Task<> HomeLeads::OnLeadInviteFriends_Enter(HomeGame&) {
    Save().mPlayer->LeadInviteFriendsPrevTime = DateTimeUtil::NowSeconds();
    Save().SavePlayerData();
    const Reply<bool> wants;
    FriendCodePopup::Show(FriendCodePopup::Mode::LEAD, wants);
    const bool isWanted = co_await wants.Get();
    // The page for invitations opens only after all popups have closed.
    co_await Until([] { return PopupManager::Instance()->GetActivePopupCount() == 0; });
    ActionLog::Send_friend_invite_dialog({.result = isWanted});
    if (!isWanted) co_return;
    const Text host = co_await OptionFriendPopup::Show(OptionFriendPopup::TAB_TYPE::InviteFriends);
    if (!host.IsEmpty()) co_await HomeVisit::Go(host, HomeVisit::VisitType::FriendPop);
}

Task<> HomeLeads::OnLeadBackup_Enter(HomeGame&) {
    Save().mPlayer->LeadBackupPrevTime = DateTimeUtil::NowSeconds();
    Save().SavePlayerData();
    if (!co_await RecommendDataSavePopup::Show()) co_return;
    const Reply<> ended;
    MigrateManager::Instance()->ShowMigratePrerarePopup(ended);
    // Keeps this job running until the transfer popups are done. Otherwise the home would go on to
    // its next screen while they are open.
    co_await ended.Get();
}

Task<> HomeLeads::OnAutoFriendRequest_Enter(HomeGame& home) {
    // Taking the list out of Requests keeps HasSuggestions from offering the same players again.
    const List<Text> candidates = std::exchange(home.Requests->SuggestedFriends, List<Text>::Empty());
    Save().mPlayer->AutoFriendRequestPrevTime = DateTimeUtil::NowSeconds();
    Save().SavePlayerData();
    const bool hasAsked = co_await FriendAddMorePopup::Show(candidates);
    ActionLog::Send_friend_req_dialog({.result = hasAsked});
}
