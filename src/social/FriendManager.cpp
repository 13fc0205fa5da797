/*
 * Requests data about other players, keeps them by friend id, and sends what others see of the
 * player. The requests are coroutines that store a response only if one arrives, so known data
 * outlast a failure. GetFriendListAsync and TakeOver are the two halves of a refresh of the
 * friends, linked by LastGetFriendsRequestSuccess. InitFriend runs what is due at the title in a
 * fixed order. The SendPut methods don't wait for a result; except for the companion, they fall
 * back to TellLater, which notes in the save that something is still to be sent.
 */
#include "social/FriendManager.h"

#include "core/DateTimeUtil.h"
#include "core/ciphers/CryptograpUtil.h"
#include "core/define/Item.h"
#include "core/define/OtherFlag.h"
#include "design/DesignTables.h"
#include "design/island/IslandData.h"
#include "design/island/VisitorInfo.h"
#include "engine/describe/Json.h"
#include "engine/values/Random.h"
#include "save/UserData.h"
#include "save/player/Player.h"
#include "server/ApiRequest.h"
#include "server/BriefCalls.h"
#include "server/records/ProfileRecords.h"
#include "session/ServiceState.h"
#include "social/PlayerProfiles.h"
#include "social/TableFriendListViewData.h"

COMPONENT(FriendManager);

namespace {

using namespace tavro_App_API;
using Flag = Define::OtherFlag::Id;

// After a response at second 1000, calls up to second 1600 are skipped, and the one at 1601 sends
// a request.
constexpr int64_t SecondsBetweenReceptions = 601;
constexpr int64_t HoursBetweenIslands = 24;
constexpr CallOptions Connecting{.ShowConnect = true}, Quiet{.Mute = true};

Shared<Data::UserData> TheSave() { return Data::UserData::Instance(); }

// Reads the amount from the first entry with the shard's item id; a list without such an entry
// counts as 0.
int32_t CountShards(const List<ExtraItem>& items) {
    const ExtraItem* shards = items.Find(
        [](const ExtraItem& item) { return item.ItemID == static_cast<int32_t>(Define::Item::Id::CrystalShard); });
    return shards ? shards->Amount : 0;
}

// Leaves IsFriend at false. SetFriendInfoData sets it for the players that go into
// FriendInfoDataDic.
Shared<FriendInfoData> Describe(const UserInfoResponse& user) {
    return New<FriendInfoData>(FriendInfoData{.Name = user.Name,
                                              .StageID = user.Level,
                                              .LastLogin = user.LastLogin,
                                              .AppVersion = user.AppVersion,
                                              .MasterRankingRibbonID = user.MasterRankingRibbonID,
                                              .MasterRankingRibbonLimitedAt = user.MasterRankingRibbonLimitedAt,
                                              .RirePower = user.RirePower,
                                              .HonerRewardList = user.HonerRewardList,
                                              .MemoryCrystalShard = CountShards(user.ExtraItemList)});
}

// A ranking profile gives no log-in time, version, RirePower or shards here. They stay 0, which
// Merge ignores, so the known values of the player remain.
Shared<FriendInfoData> Describe(const RankingUserProfile& user) {
    return New<FriendInfoData>(FriendInfoData{.Name = user.Name,
                                              .StageID = user.Level,
                                              .MasterRankingRibbonID = user.MasterRankingRibbonID,
                                              .MasterRankingRibbonLimitedAt = user.MasterRankingRibbonLimitedAt});
}

// Turns the server's record into the one kept in the island's save. Both types have the same name,
// so the leading colons are needed to tell them apart.
Shared<::VisitorInfo> Describe(const tavro_App_API::VisitorInfo& visitor) {
    return New<::VisitorInfo>(::VisitorInfo{.FriendID = visitor.FriendID,
                                            .Name = visitor.Name,
                                            .Level = visitor.Level,
                                            .AppVersion = visitor.AppVersion,
                                            .MasterRankingRibbonID = visitor.MasterRankingRibbonID,
                                            .MasterRankingRibbonLimitedAt = visitor.MasterRankingRibbonLimitedAt,
                                            .MewkinData = VisitMyMewkinData::FromJson(visitor.MewkinData),
                                            .RirePower = visitor.RirePower,
                                            .MemoryCrystalShardNum = CountShards(visitor.ExtraItemList)});
}

// Returns the hash by which the server knows whether the game has the current data.
template <class T>
Text HashOf(const Shared<T>& data) {
    // SendPutMeIsland and SendPutMeMewkin make their hashes in the same way, from the written
    // JSON. A change to the JSON or the hash on one side only would make equal data look
    // different.
    return data ? CryptograpUtil::GetStringCRC(Json::Write(*data)) : Text("");
}

} // namespace

void FriendManager::SetFriendInfoData(const Text& friendID, const Shared<FriendInfoData>& infoData, bool isFriend) {
    // Must be set before the merge, because Merge copies the flag. The data must not be null.
    infoData->IsFriend = isFriend;
    if (const Shared<FriendInfoData> known = GetFriendInfoData(friendID)) known->Merge(*infoData);
    else FriendInfoDataDic.Put(friendID, infoData);
}

void FriendManager::ClearFriendInfoDatas() {
    // Goes through a snapshot, because removing entries from the dictionary during a loop over it
    // would disturb the loop.
    for (const auto& [id, info] : FriendInfoDataDic.Snapshot())
        if (info->IsFriend) FriendInfoDataDic.Remove(id);
}

int32_t FriendManager::GetFriendInfoDataDic_FriendCount() const {
    int32_t count = 0;
    for (const auto& [id, info] : FriendInfoDataDic) count += info->IsFriend;
    return count;
}

void FriendManager::SetFriendVisitIslandData(const Text& friendID, const Text& json) {
    if (json.IsEmpty()) return;
    // If the text can't be read as an island, the island known before stays.
    if (const Shared<VisitIslandData> island = VisitIslandData::FromJson(json))
        FriendVisitIslandDataDic.Put(friendID, island);
}

void FriendManager::SetFriendMyMewkinData(const Text& friendID, const Text& json) {
    if (!json.IsEmpty()) FriendVisitMyMewkinDataDic.Put(friendID, VisitMyMewkinData::FromJson(json));
}

// Adds up the capacity of the completed steps. If steps with 2 and 3 are passed and one with 4 is
// not, the result is 5. Without the design table it is 0.
int32_t FriendManager::GetRandomVisitorLimitNum() {
    const Shared<IslandData> design = GetTables().IslandMasterData;
    if (!design) return 0;
    int32_t limit = 0;
    for (const Shared<IslandData::ProgressData>& step : design->progressList) {
        const auto* more = step->FindEvent(IslandData::eProgressType::VisitorCapacityAdd);
        if (more && TheSave()->mIsland->IsPassedProgressId(step->id)) limit += more->param;
    }
    return limit;
}

void FriendManager::CheckInvitationFriendNumChanged(int32_t num) {
    // With a FriendCount of 4 in the last response and 5 friends now, the time goes back to the
    // epoch, and GetFriendInvitation no longer waits for the next day. Before the first response
    // there is nothing to compare.
    if (mGetFriendInvitationResponse && mGetFriendInvitationResponse->FriendCount != num)
        mGetFriendInvitationPrevTime = DateTime::UnixEpoch;
}

// Takes the companion from the dictionary and not from info, so SetFriendMyMewkinData has to be
// called first for a new one to show.
Shared<TableFriendListViewData> FriendManager::GetFriendListViewData(const UserInfoResponse& info) const {
    const auto row = New<TableFriendListViewData>();
    row->Name = info.Name;
    row->StageId = info.Level;
    row->FriendId = info.FriendID;
    row->AppVersion = info.AppVersion;
    row->UserMewkinData = GetFriendVisitMyMewkinData(info.FriendID);
    row->RibbonId = info.MasterRankingRibbonID;
    row->RibbonLimitedAt = info.MasterRankingRibbonLimitedAt;
    row->RirePower = info.RirePower;
    row->HonerRewardList = info.HonerRewardList;
    // Bad activity data cost only this row its activity. Without the catch, one friend's data
    // would end FriendLists::Friends with an error, and the player would see no list at all.
    try {
        if (!info.ActivityData.IsEmpty())
            row->UserActivity = Json::Read<UserActivityManifest>(info.ActivityData.View());
    } catch (const Error&) { // another player's game may have sent anything
    }
    return row;
}

// --- Requests

Task<> FriendManager::InitFriend() {
    SendPutMeMewkin();
    // The island is sent only once the FirstLogined flag is on, and not again within 24 hours of
    // the last sending. The companion above has no such limit.
    if (TheSave()->mPlayer->OtherFlag.IsOn(Flag::FirstLogined) &&
        DateTimeUtil::BetweenHours(TheSave()->mIsland->LastPutMeIsland, DateTimeUtil::Now()) >= HoursBetweenIslands)
        SendPutMeIsland();
    // Comes before GetFriendInvitation, because TakeOver compares the number of friends and can
    // make the invitation due again. In the other order, the change would have an effect only at a
    // later call.
    co_await GetFriendList(true);
    if (!LastGetFriendsRequestSuccess) co_return; // the player waits at the title, and the home screen will try again
    co_await GetReceptionList(true);
    co_await GetFriendsRequestList(true);
    co_await GetFriendInvitation(true);
}

Task<> FriendManager::GetFriendList(bool isQuiet) {
    if (GetService().OfflineMode) co_return;
    const List<UserInfoResponse> users = co_await GetFriendListAsync(isQuiet);
    // The check is needed because an empty list is a valid answer that removes all friends, while
    // a failure must leave them alone.
    if (LastGetFriendsRequestSuccess) TakeOver(users);
}

// Replaces the known friends with those in the list. An empty list removes them all.
void FriendManager::TakeOver(const List<UserInfoResponse>& users) {
    // Merging alone could never drop a player who is no longer a friend, so the old friends are
    // removed first. Other players stay, and one who has become a friend is merged with what was
    // known.
    ClearFriendInfoDatas();
    for (const UserInfoResponse& user : users) {
        SetFriendMyMewkinData(user.FriendID, user.MewkinData);
        SetFriendInfoData(user.FriendID, Describe(user), true);
        PlayerProfiles::SetState(user.FriendID, PlayerInfoData::PlayerState::Friend);
    }
    CheckInvitationFriendNumChanged(users.Count());
}

Task<List<UserInfoResponse>> FriendManager::GetFriendListAsync(bool isQuiet) {
    // Lets a running request of the same kind end first, for example the quiet one from the title.
    // Quiet calls don't wait.
    if (!isQuiet) co_await ApiRequest::GetFriends.UntilFree();
    const Shared<FriendListResponse> answer = co_await ApiRequest::GetFriends.Ask(isQuiet ? Quiet : Connecting);
    // Callers tell a failure from an empty list by this flag, so it is set for both outcomes.
    LastGetFriendsRequestSuccess = static_cast<bool>(answer);
    if (!answer) co_return nullptr;
    // A response may lack the list when there are no friends. It becomes an empty list, since null
    // stands for a failure.
    co_return answer->Users.IsAbsent() ? List<UserInfoResponse>::Empty() : answer->Users;
}

Task<> FriendManager::GetReceptionList(bool isQuiet) {
    const int64_t now = DateTimeUtil::NowSeconds();
    if (GetService().OfflineMode || now - mGetReceptionListPrevTime < SecondsBetweenReceptions) co_return;
    const Shared<ReqUserListResponse> answer =
        co_await ApiRequest::GetFriendRequestsToMe.Ask(isQuiet ? Quiet : Connecting);
    if (!answer) co_return;
    IsNoticeFriendReception = !answer->Users.IsEmpty();
    // Set only after a response, so a failed request doesn't start the waiting time and the next
    // call asks again.
    mGetReceptionListPrevTime = now;
}

Task<> FriendManager::GetFriendsRequestList(bool isQuiet) {
    if (GetService().OfflineMode) co_return;
    if (!isQuiet) co_await ApiRequest::GetFriendRequestsFromMe.UntilFree();
    const Shared<ReqUserListResponse> answer =
        co_await ApiRequest::GetFriendRequestsFromMe.Ask(isQuiet ? Quiet : Connecting);
    LastSendFriendRequestsFromMeRequestSuccess = static_cast<bool>(answer);
    // After a failure the earlier list stays, but the flag above is false, so readers must check
    // it before they take the list as current.
    if (answer) m_FriendRequestsFromMeList = answer;
}

Task<> FriendManager::GetFriendInvitation(bool isQuiet) {
    const DateTime now = DateTimeUtil::Now();
    // The time starts at the epoch, so the first call sends a request.
    // CheckInvitationFriendNumChanged goes back to that value.
    if (GetService().OfflineMode || !DateTimeUtil::IsNextDayRocket(mGetFriendInvitationPrevTime, now)) co_return;
    const Shared<GetFriendInvitationResponse> answer =
        co_await ApiRequest::GetFriendInvitation.Ask(isQuiet ? Quiet : Connecting);
    if (!answer) co_return;
    mGetFriendInvitationResponse = answer;
    // Stays unchanged after a failure, so that the request can be repeated on the same day.
    mGetFriendInvitationPrevTime = now;
}

Task<> FriendManager::DoUserSearch(Text friendID) {
    if (GetService().OfflineMode) co_return;
    const Shared<UserInfoResponse> answer = co_await ApiRequest::GetUsersSearch.Ask(friendID);
    if (!answer || answer->FriendID.IsEmpty()) co_return;
    SetFriendMyMewkinData(answer->FriendID, answer->MewkinData);
    // Search results have their own dictionary. They don't count as known players for
    // GetFriendMewkinRamdom and aren't touched when the friends are replaced.
    UserInfoDataDic.Put(answer->FriendID, Describe(*answer));
}

Task<> FriendManager::SendPostUsersProfiles(List<Text> idList) {
    if (GetService().OfflineMode) co_return;
    const UsersProfileRequest request{.FriendIDs = idList};
    const Shared<UsersProfileResponse> answer = co_await BriefCalls::AskAnyway(ApiRequest::PostUsersProfiles, request);
    if (!answer) co_return;
    // Goes by the players in the response and not by idList; an id that the server leaves out
    // keeps its known data.
    for (const RankingUserProfile& user : answer->RankingProfiles) {
        SetFriendMyMewkinData(user.FriendID, user.MewkinData);
        SetFriendInfoData(user.FriendID, Describe(user), false);
    }
}

Task<> FriendManager::SendGetUserMyMewkin(Text friendID, bool isCheckMultiConnect) {
    if (GetService().OfflineMode) co_return;
    const Text hash = HashOf(GetFriendVisitMyMewkinData(friendID));
    Shared<GetMewkinResponse> answer;
    if (isCheckMultiConnect) {
        const CallOptions options{.Mute = true, .IsCheckMultiConnect = true};
        answer = co_await ApiRequest::GetUsersMewkin.Ask(friendID, hash, options);
    } else {
        answer = co_await BriefCalls::AskAnyway(ApiRequest::GetUsersMewkin, friendID, hash);
    }
    // If the response has no MewkinData, the stored companion stays.
    if (answer) SetFriendMyMewkinData(friendID, answer->MewkinData);
}

Task<> FriendManager::SendGetUserIsland(Text friendID) {
    if (GetService().OfflineMode) co_return;
    const Text hash = HashOf(GetFriendVisitIslandData(friendID));
    const Shared<GetIslandResponse> answer = co_await ApiRequest::GetUsersIsland.Ask(friendID, hash);
    if (answer) SetFriendVisitIslandData(friendID, answer->IslandData);
}

Task<> FriendManager::GetFriendMewkinRamdom(int32_t num) {
    // The dictionary can change during each wait, so it is checked again before every draw. The
    // same player may be drawn twice, so num counts requests and not different players.
    for (int32_t i = 0; i < num && !FriendInfoDataDic.IsEmpty(); ++i) {
        const Text id = FriendInfoDataDic.At(Random::Range(0, FriendInfoDataDic.Count())).Key;
        if (id.IsEmpty()) co_return;
        // Each request is awaited before the next one starts, because with this option a second
        // one at the same time would be refused.
        co_await SendGetUserMyMewkin(id, true);
    }
}

Task<> FriendManager::SendGetVisitor(int32_t limit) {
    if (GetService().OfflineMode) co_return;
    const Shared<GetVisitorResponse> answer = co_await ApiRequest::GetVisitor.Ask(limit, Quiet);
    if (!answer) co_return;
    auto& visitors = TheSave()->mIsland->FriendVisitorInfoDic;
    // The old visitors go only once a response is there; after a failure, the island keeps them.
    visitors.Clear();
    for (const tavro_App_API::VisitorInfo& visitor : answer->VisitorProfiles)
        visitors.Put(visitor.FriendID, Describe(visitor));
    TheSave()->mPlayer->LastGetVisitor = DateTimeUtil::Now();
    // The time belongs to the player's data and the visitors to the island's, so both are saved.
    TheSave()->SavePlayerData();
    TheSave()->SaveIslandData();
}

// --- What others see of the player

static void TellLater() {
    // The flag is saved at once, so that the unsent data are still noted after a restart.
    TheSave()->mPlayer->OtherFlag.On(Flag::OfflineAPIRequest);
    TheSave()->SavePlayerData();
}

void FriendManager::SendPutMeLevel() {
    Data::User::Player& player = *TheSave()->mPlayer;
    const PutLevelRequest request{.Level = player.CurrentStageDisplayID(),
                                  .MasterQuestLevel = player.CurrentMasterQuestID()};
    // TellLater is reached in three ways: offline, if the call returns false, and through the
    // callback if the request fails later.
    if (GetService().OfflineMode || !ApiRequest::PutMeLevel(request, {}, {Process, TellLater}, {.Mute = true}))
        return TellLater();
    // Records when the request was sent, not that it succeeded. A later failure is noted by the
    // flag from TellLater.
    player.LastPutMeLevel = DateTimeUtil::Now();
    TheSave()->SavePlayerData();
}

void FriendManager::SendPutMeProfile() {
    const UserInfoUpdateRequest request{.Name = TheSave()->mPlayer->UserName};
    if (GetService().OfflineMode || !ApiRequest::PutMeProfile(request, {}, {Process, TellLater}, {.Mute = true}))
        TellLater();
}

void FriendManager::SendPutMeIsland() {
    if (GetService().OfflineMode) return TellLater();
    const Text island = Json::Write(VisitIslandData::OfPlayer());
    // The hash is made from the very text that is sent, so the two always belong together.
    const PutIslandRequest request{.IslandData = island, .IslandHash = CryptograpUtil::GetStringCRC(island)};
    if (!ApiRequest::PutMeIsland(request, {}, {Process, TellLater}, {.Mute = true})) return TellLater();
    // Starts the 24 hours that InitFriend checks. They also run if the request fails afterwards;
    // then the flag from TellLater marks the island as unsent.
    TheSave()->mIsland->LastPutMeIsland = DateTimeUtil::Now();
    TheSave()->SaveIslandData();
}

void FriendManager::SendPutMeMewkin() {
    // Nothing is noted for later here, because InitFriend sends the companion each time it runs.
    if (GetService().OfflineMode) return;
    const Text companion = Json::Write(VisitMyMewkinData::OfPlayer());
    ApiRequest::PutMeMewkin({.MewkinData = companion, .MewkinHash = CryptograpUtil::GetStringCRC(companion)}, {}, {},
                            {.Mute = true});
}
