/*
 * Builds the rows for the friends' dialog from server responses and, for suggestions, from the
 * player's save. The list functions wait for a response, turn its records into rows and number
 * them from 1. Friends get their rows from FriendManager, the other players from Describe.
 * Suggested refills or filters the saved list, and Drop and NoteRequest change that list between
 * its calls.
 */
#include "social/FriendLists.h"

#include "core/DateTimeUtil.h"
#include "save/UserData.h"
#include "save/player/Player.h"
#include "server/ApiRequest.h"
#include "server/records/FriendRecords.h"
#include "social/FriendManager.h"
#include "social/PlayerProfiles.h"
#include "social/TableFriendListViewData.h"

namespace ApiRequest = tavro_App_API::ApiRequest;
using FriendLists::Row, FriendLists::Rows;
using tavro_App_API::CallOptions;
using Type = TableFriendListViewData::TYPE;

namespace {

constexpr CallOptions Connecting{.ShowConnect = true};

Data::User::Player& ThePlayer() { return *Data::UserData::Instance()->mPlayer; }

template <class User>
Row Describe(const User& user, Type type) {
    const Ref<FriendManager> friends = FriendManager::Instance();
    // Stores the companion before it is read back for the row below. If the record has no
    // MewkinData, the row still gets the companion that was known before.
    friends->SetFriendMyMewkinData(user.FriendID, user.MewkinData);
    const auto row = New<TableFriendListViewData>();
    row->Type = type;
    row->Name = user.Name;
    row->FriendId = user.FriendID;
    row->AppVersion = user.AppVersion;
    row->RirePower = user.RirePower;
    row->RibbonId = user.MasterRankingRibbonID;
    row->RibbonLimitedAt = user.MasterRankingRibbonLimitedAt;
    // Suggestions are saved without a level. The check lets a record without this member compile,
    // and its row keeps the default StageId.
    if constexpr (requires { user.Level; }) row->StageId = user.Level;
    row->UserMewkinData = friends->GetFriendVisitMyMewkinData(user.FriendID);
    return row;
}

Rows Number(Rows rows) {
    for (int32_t i = 0; i < rows.Count(); ++i) rows[i]->Index = i + 1;
    return rows;
}

// Puts the highest stage first and breaks ties by descending friend id, so that equal players
// don't change places between calls. With stages 12, 30 and 12, the player at 30 gets Index 1, and
// the greater id of the other two gets 2.
Rows ByStage(Rows rows) {
    rows.Sort([](const Row& a, const Row& b) {
        return a->StageId != b->StageId ? a->StageId > b->StageId : a->FriendId > b->FriendId;
    });
    return Number(rows);
}

} // namespace

Task<Rows> FriendLists::Friends() {
    const Ref<FriendManager> manager = FriendManager::Instance();
    const auto users = co_await manager->GetFriendListAsync();
    // After a failure the result is null, and TakeOver would remove the known friends before
    // reading it.
    if (!manager->LastGetFriendsRequestSuccess) co_return nullptr;
    // Must run before the rows are made, because GetFriendListViewData reads the companions that
    // TakeOver stores.
    manager->TakeOver(users);
    auto rows = Rows::Empty();
    for (const auto& user : users) rows.Add(manager->GetFriendListViewData(user));
    co_return ByStage(rows);
}

Task<Rows> FriendLists::Received() {
    co_await ApiRequest::GetFriendRequestsToMe.UntilFree(); // the home screen sends the same request
    const auto answer = co_await ApiRequest::GetFriendRequestsToMe.Ask(Connecting);
    if (!answer) co_return nullptr;
    auto rows = Rows::Empty();
    for (const auto& user : answer->Users) rows.Add(Describe(user, Type::Reception));
    // Refreshes the notice from this response too, without the waiting time that GetReceptionList
    // keeps between its requests.
    FriendManager::Instance()->IsNoticeFriendReception = !rows.IsEmpty();
    co_return ByStage(rows);
}

Task<Rows> FriendLists::Sent() {
    const Ref<FriendManager> manager = FriendManager::Instance();
    co_await manager->GetFriendsRequestList();
    // GetFriendsRequestList sets this flag to true only together with the list, so the list can be
    // read after the check.
    if (!manager->LastSendFriendRequestsFromMeRequestSuccess) co_return nullptr;
    auto rows = Rows::Empty();
    for (const auto& user : manager->m_FriendRequestsFromMeList->Users) {
        rows.Add(Describe(user, Type::Requesting));
        const FriendInfoData info{.Name = rows.Last()->Name,
                                  .StageID = user.Level,
                                  .LastLogin = user.LastLogin,
                                  .AppVersion = user.AppVersion,
                                  .MasterRankingRibbonID = user.MasterRankingRibbonID,
                                  .MasterRankingRibbonLimitedAt = user.MasterRankingRibbonLimitedAt,
                                  .RirePower = user.RirePower};
        // Stored as non-friends, these players aren't counted as friends, and ClearFriendInfoDatas
        // leaves them in place.
        manager->SetFriendInfoData(user.FriendID, New<FriendInfoData>(info), false);
    }
    co_return Number(rows);
}

Task<Row> FriendLists::Search(Text friendId) {
    const auto answer = co_await ApiRequest::GetUsersSearch.Ask(friendId, Connecting);
    // A response without a FriendID means that no player was found. The caller gets null for this
    // as well as for a failed request.
    if (!answer || answer->FriendID.IsEmpty()) co_return nullptr;
    co_return Number({Describe(*answer, Type::Search)}).First();
}

// --- Suggestions

int64_t FriendLists::SecondsUntilSuggestions() {
    // Zero or negative once the waiting time is over. If the saved list is empty, Suggested sends
    // a request even before that.
    return ThePlayer().NextRecommendedFriendConnectTime - DateTimeUtil::NowSeconds();
}

Task<Rows> FriendLists::Suggested() {
    constexpr int32_t Most = 20;
    constexpr int64_t SecondsBetween = 7200;
    const int64_t now = DateTimeUtil::NowSeconds(), next = ThePlayer().NextRecommendedFriendConnectTime;
    // A later time than that was saved while the clock was ahead, so it is ignored.
    Shared<tavro_App_API::GetCandidateFriendsResponse> answer;
    // If now is 10000, a saved time of 17200 is still valid, but 17201 is more than 7200 seconds
    // ahead and leads to a new request.
    if (ThePlayer().RecommendedFriendList.IsEmpty() || now >= next || next > now + SecondsBetween) {
        co_await ApiRequest::GetRaidFriendsCandidates.UntilFree(); // the home screen sends the same request
        answer = co_await ApiRequest::GetRaidFriendsCandidates.Ask(Most);
    }
    if (answer) {
        ThePlayer().RecommendedFriendList.Clear();
        for (const auto& one : answer->CandidateList)
            ThePlayer().RecommendedFriendList.Add(
                {{one.MewkinData, one.AppVersion, one.FriendAvailableSlot, one.FriendID, one.MasterRankingRibbonID,
                  one.MasterRankingRibbonLimitedAt, one.Name, one.RirePower}});
        // Moves only after a response, so a failed request is tried again at the next call.
        ThePlayer().NextRecommendedFriendConnectTime = now + SecondsBetween;
    } else {
        // Without a new response the saved list is used again, minus the players marked by
        // NoteRequest and those whose known state is no longer NotFriend. Players without a known
        // profile stay.
        ThePlayer().RecommendedFriendList.RemoveIf([](const auto& each) {
            const Shared<PlayerInfoData> known = PlayerProfiles::FindKnown(each.FriendID);
            return each.ApplyStatus > 0 || (known && known->m_PlayerState != PlayerInfoData::PlayerState::NotFriend);
        });
    }
    Data::UserData::Instance()->SavePlayerData();
    auto rows = Rows::Empty();
    for (const auto& candidate : ThePlayer().RecommendedFriendList) rows.Add(Describe(candidate, Type::Request));
    // Sorts only the rows by descending RirePower; the saved list keeps its own order.
    rows.Sort([](const Row& a, const Row& b) { return a->RirePower > b->RirePower; });
    co_return Number(rows);
}

void FriendLists::Drop(const Text& friendId) {
    ThePlayer().RecommendedFriendList.RemoveIf([&](const auto& each) { return each.FriendID == friendId; });
    Data::UserData::Instance()->SavePlayerData();
}

void FriendLists::NoteRequest(const Text& friendId) {
    // Only marks the player, unlike Drop, which removes them at once. The entry goes when
    // Suggested next filters or replaces the list.
    for (auto& each : ThePlayer().RecommendedFriendList)
        if (each.FriendID == friendId) each.ApplyStatus = 1;
    Data::UserData::Instance()->SavePlayerData();
}
