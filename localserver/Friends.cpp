#include "Accounts.h"
#include "core/define/Item.h"
#include "save/items/Present.h"
#include "server/ApiRequest.h"
#include "server/records/GoodsRecords.h"
#include "server/records/ProfileRecords.h"

using AppServer::API;
using namespace tavro_App_API;
using PresentKind = Data::User::Present::ENUM_TYPE;

namespace {

// Kinds of records: friends, requests by who sent and who got them, and what was sent today.
constexpr const char *Friend = "friend", *Sent = "sent-request", *Received = "received-request", *Good = "good";
constexpr int32_t InvitationLimit = 10; // an inviter is rewarded so many times
constexpr Define::Item::Id InvitationItem = Define::Item::Id::FreeJewel;
constexpr int32_t InvitationCount = 20;

FriendRequestUserInfo Describe(const Store& data, const Text& player, int64_t time) {
    const UserInfoResponse from = GetProfile(data, player);
    return {.MewkinData = from.MewkinData,
            .AppVersion = from.AppVersion,
            .FriendID = from.FriendID,
            .LastLogin = from.LastLogin,
            .Level = from.Level,
            .MasterRankingRibbonID = from.MasterRankingRibbonID,
            .MasterRankingRibbonLimitedAt = from.MasterRankingRibbonLimitedAt,
            .Name = from.Name,
            .RirePower = from.RirePower,
            .ReqTime = static_cast<int32_t>(time)};
}

void ListRequests(Call& call, const char* kind, ReqUserListResponse& answer) {
    for (const Store::Entry& entry : call.Data.AllTexts(call.Player, kind))
        answer.Users.Add(Describe(call.Data, entry.Name, std::atoll(entry.Json.Str().c_str())));
}

void DropRequest(Call& call, const Text& from, const Text& to) {
    call.Data.Remove(from, Sent, to);
    call.Data.Remove(to, Received, from);
}

void Befriend(Call& call, const Text& other) {
    call.Data.PutText(call.Player, Friend, other, "1");
    call.Data.PutText(other, Friend, call.Player, "1");
    DropRequest(call, call.Player, other);
    DropRequest(call, other, call.Player);
}

void SendRequest(Call& call, const Text& to) {
    MustExist(call.Data, to);
    if (to == call.Player || !call.Data.GetText(call.Player, Friend, to).IsAbsent()) return;
    // Both want it.
    if (!call.Data.GetText(call.Player, Received, to).IsAbsent()) {
        Befriend(call, to);
        return;
    }
    call.Data.PutText(call.Player, Sent, to, ToText(call.Now));
    call.Data.PutText(to, Received, call.Player, ToText(call.Now));
}

void SendGood(Call& call, const Text& to) {
    if (call.Data.GetText(call.Player, Friend, to).IsAbsent())
        throw Refusal{400, ApiRequest::PUTFRIENDGOOD_CODE_NOTFRIEND};
    const Text today = ToText(call.Now / 86400);
    if (call.Data.GetText(call.Player, Good, to) == today)
        throw Refusal{400, ApiRequest::PUTFRIENDGOOD_CODE_ALREADYSEND};
    call.Data.PutText(call.Player, Good, to, today);
    // The game draws what is in it.
    SendPresent(call.Data, to,
                {.Items = {{int32_t(Define::Item::Id::FriendPresent), 1}},
                 .SenderFriendID = call.Player,
                 .Type = int32_t(PresentKind::FRIEND_PRESENT)},
                call.Now);
}

void RewardInviter(Call& call) {
    const Text inviter = call.Data.GetText(call.Player, "invited-by", "");
    if (inviter.IsAbsent() || !call.Data.GetText(inviter, "invited", call.Player).IsAbsent()) return;
    call.Data.PutText(inviter, "invited", call.Player, "1");
    if (call.Data.AllTexts(inviter, "invited").Count() > InvitationLimit) return;
    SendPresent(call.Data, inviter,
                {.Items = {{int32_t(InvitationItem), InvitationCount}},
                 .SenderFriendID = call.Player,
                 .Type = int32_t(PresentKind::FRIEND_INVITE)},
                call.Now);
}

List<Text> Others(const Call& call) {
    List<Text> others;
    for (const Store::Entry& entry : call.Data.AllTexts("", "device"))
        if (entry.Json != call.Player) others.Add(entry.Json);
    return others;
}

} // namespace

void AddFriends(Operations& operations) {
    operations.Put(API::GetFriends, Does<FriendListResponse>([](Call& call, FriendListResponse& answer) {
                       for (const Store::Entry& entry : call.Data.AllTexts(call.Player, Friend))
                           answer.Users.Add(GetProfile(call.Data, entry.Name));
                   }));
    operations.Put(API::GetUsersSearch, Does<UserInfoResponse>([](Call& call, UserInfoResponse& answer) {
                       MustExist(call.Data, call.Inputs[0]);
                       answer = GetProfile(call.Data, call.Inputs[0]);
                   }));
    operations.Put(API::GetUsersDetail, Does<GetUserDetailResponse>([](Call& call, GetUserDetailResponse& answer) {
                       const Text& other = call.Inputs[0];
                       MustExist(call.Data, other);
                       const UserInfoResponse profile = GetProfile(call.Data, other);
                       const auto has = [&](const char* kind) {
                           return !call.Data.GetText(call.Player, kind, other).IsAbsent();
                       };
                       answer.FriendName = profile.Name;
                       answer.ActivityData = profile.ActivityData;
                       answer.MewkinData = profile.MewkinData;
                       answer.AppVersion = profile.AppVersion;
                       answer.Level = profile.Level;
                       answer.RirePower = profile.RirePower;
                       answer.FriendStatus = has(Friend) ? 3 : has(Received) ? 2 : has(Sent) ? 1 : 0;
                   }));
    operations.Put(API::GetIsland, Does<GetIslandResponse>([](Call& call, GetIslandResponse& answer) {
                       const auto island = call.Data.Get<PutIslandRequest>(call.Inputs[0], "island", "");
                       answer.IslandData = island.IslandHash == call.Inputs[1] ? Text("") : island.IslandData;
                   }));
    operations.Put(API::GetMewkin, Does<GetMewkinResponse>([](Call& call, GetMewkinResponse& answer) {
                       answer.MewkinData = GetProfile(call.Data, call.Inputs[0]).MewkinData;
                   }));
    operations.Put(API::GetRandomUsers, Does<RandomFriendResponse>([](Call& call, RandomFriendResponse& answer) {
                       answer.FriendIDs = Others(call);
                   }));
    operations.Put(API::GetVisitor, Does<GetVisitorResponse>([](Call& call, GetVisitorResponse& answer) {
                       const int limit = std::atoi(call.Inputs[0].Str().c_str());
                       for (const Text& other : Others(call)) {
                           if (answer.VisitorProfiles.Count() >= limit) break;
                           const UserInfoResponse profile = GetProfile(call.Data, other);
                           answer.VisitorProfiles.Add({.MewkinData = profile.MewkinData,
                                                       .AppVersion = profile.AppVersion,
                                                       .FriendID = other,
                                                       .Level = profile.Level,
                                                       .Name = profile.Name,
                                                       .RirePower = profile.RirePower});
                       }
                   }));
    operations.Put(API::GetRaidFriendsCandidates,
                   Does<GetCandidateFriendsResponse>([](Call& call, GetCandidateFriendsResponse& answer) {
                       const int limit = std::atoi(call.Inputs[0].Str().c_str());
                       for (const Text& other : Others(call)) {
                           if (answer.CandidateList.Count() >= limit) break;
                           const UserInfoResponse profile = GetProfile(call.Data, other);
                           answer.CandidateList.Add({.MewkinData = profile.MewkinData,
                                                     .AppVersion = profile.AppVersion,
                                                     .FriendAvailableSlot = 30,
                                                     .FriendID = other,
                                                     .Name = profile.Name,
                                                     .RirePower = profile.RirePower});
                       }
                   }));
    operations.Put(
        API::PostUsersProfiles, Does<UsersProfileResponse>([](Call& call, UsersProfileResponse& answer) {
            for (const Text& id : call.Read<UsersProfileRequest>().FriendIDs) {
                const UserInfoResponse profile = GetProfile(call.Data, id);
                answer.RankingProfiles.Add(
                    {.MewkinData = profile.MewkinData, .FriendID = id, .Level = profile.Level, .Name = profile.Name});
            }
        }));

    operations.Put(API::GetFriendRequestsFromMe, Does<ReqUserListResponse>([](Call& call, ReqUserListResponse& answer) {
                       ListRequests(call, Sent, answer);
                   }));
    operations.Put(API::GetFriendRequestsToMe, Does<ReqUserListResponse>([](Call& call, ReqUserListResponse& answer) {
                       ListRequests(call, Received, answer);
                   }));
    const auto with = [](void (*act)(Call & call, const Text& other)) {
        return Does<ResponseBase>([act](Call& call, ResponseBase&) { act(call, call.Inputs[0]); });
    };
    operations.Put(API::PostFriendRequestsFromMeSend, with(SendRequest));
    operations.Put(API::PutFriendRequestsFromMeCancel,
                   with([](Call& call, const Text& other) { DropRequest(call, call.Player, other); }));
    operations.Put(API::PutFriendRequestsToMeRefuse,
                   with([](Call& call, const Text& other) { DropRequest(call, other, call.Player); }));
    operations.Put(API::PutFriendRequestsToMeAccept, with([](Call& call, const Text& other) {
                       if (!call.Data.GetText(call.Player, Friend, other).IsAbsent()) return; // sent again
                       if (call.Data.GetText(call.Player, Received, other).IsAbsent()) throw Refusal{400};
                       Befriend(call, other);
                   }));
    operations.Put(API::PutFriendsCancel, with([](Call& call, const Text& other) {
                       call.Data.Remove(call.Player, Friend, other);
                       call.Data.Remove(other, Friend, call.Player);
                   }));
    operations.Put(API::SendGood, with(SendGood));
    operations.Put(API::PutFriendsGoodSendAll, Does<ResponseBase>([](Call& call, ResponseBase&) {
                       for (const Store::Entry& entry : call.Data.AllTexts(call.Player, Friend))
                           if (call.Data.GetText(call.Player, Good, entry.Name) != ToText(call.Now / 86400))
                               SendGood(call, entry.Name);
                   }));
    operations.Put(API::PostFriendRequestsFromMeSendMulti,
                   Does<PostFriendRequestsFromMeSendMultiResponse>(
                       [](Call& call, PostFriendRequestsFromMeSendMultiResponse& answer) {
                           answer.FriendIDSlice = call.Read<PostFriendRequestsFromMeSendMultiRequest>().FriendIDSlice;
                           for (const Text& id : answer.FriendIDSlice) SendRequest(call, id);
                       }));

    operations.Put(API::GetFriendInvitation,
                   Does<GetFriendInvitationResponse>([](Call& call, GetFriendInvitationResponse& answer) {
                       answer.CodeInputReceptionSec = 7 * 86400;
                       answer.FriendCount = call.Data.AllTexts(call.Player, Friend).Count();
                       answer.InviteSelfRewardLimit = InvitationLimit;
                       answer.InviteSelfReward = answer.InvitedVisitorReward = {
                           {.ItemID = int32_t(InvitationItem), .ItemNum = InvitationCount}};
                       answer.InvitedVisitorCompleteCount = call.Data.AllTexts(call.Player, "invited").Count();
                   }));
    operations.Put(API::PostFriendInvitationAccept,
                   Does<FriendInvitationAcceptResponse>([](Call& call, FriendInvitationAcceptResponse& answer) {
                       const Text code = call.Read<FriendInvitationAcceptRequest>().InvitationCode;
                       for (const Text& other : Others(call))
                           if (GetAccount(call.Data, other).InvitationCode == code) answer.InvitationFriendID = other;
                       if (answer.InvitationFriendID.IsAbsent())
                           throw Refusal{400, ApiRequest::POSTFRIENDINVITE_CODE_INVALIDCODE};
                       call.Data.PutText(call.Player, "invited-by", "", answer.InvitationFriendID);
                   }));
    operations.Put(API::PutFriendInvitationComplete,
                   Does<ResponseBase>([](Call& call, ResponseBase&) { RewardInviter(call); }));
}
