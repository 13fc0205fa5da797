/*
 * Keeps friendships, friend requests, daily presents and invitations as short texts in the store,
 * each under an owner, a kind and mostly the other player's id. Friendships and requests are
 * stored twice, once for each side, so code that writes or removes one must handle both entries.
 * AddFriends connects the API calls with these functions; a request passes through SendRequest and
 * Accept to Join, and a check that fails throws a Refusal. An invitation takes two calls:
 * accepting a code stores the inviter, and completing it later rewards him.
 */
#include "Friends.h"

#include "Accounts.h"
#include "Neighbours.h"
#include "core/ciphers/CryptograpUtil.h"
#include "core/define/Item.h"
#include "engine/values/Random.h"
#include "save/items/Present.h"
#include "server/Api.h"
#include "server/ApiRequest.h"
#include "server/records/GoodsRecords.h"
#include "server/records/ProfileRecords.h"

using AppServer::API;
using namespace tavro_App_API;
using PresentKind = Data::User::Present::ENUM_TYPE;

namespace {

constexpr int32_t InvitationLimit = 10; // rewarded invitations per player
// GetFriendInvitation announces the same item and count that RewardInviter sends, so change them
// here for both.
constexpr Define::Item::Id InvitationItem = Define::Item::Id::FreeJewel;
constexpr int32_t InvitationCount = 20;
constexpr int32_t InvitationStep = 21; // the step of the island, S0002_03, at which an invited player counts

// Codes of refused friend requests.
enum Reason {
    AlreadyAsked = 27,
    AsksHimself = 30,
    Full = 34,
    OtherIsFull = 35,
    AlreadyFriend = 36,
    Nobody = 60,
    OwnId = 61,
};

using namespace Friends;

void ListRequests(Call& call, const char* kind, ReqUserListResponse& answer) {
    for (const Store::Entry& entry : call.Data.AllTexts(call.Player, kind)) {
        auto user = DescribePlayer<FriendRequestUserInfo>(GetProfile(call.Data, entry.Name));
        // The text of a request is the time at which SendRequest wrote it, and its name is the
        // player on the other side.
        user.ReqTime = std::atoi(entry.Json.Str().c_str());
        answer.Users.Add(user);
    }
}

// The order of the arguments matters: swapped, they would remove a request in the opposite
// direction and leave this one. Join calls it for both directions, so it must also cope with a
// request that isn't there.
void DropRequest(Store& data, const Text& from, const Text& to) {
    data.Remove(from, Sent, to);
    data.Remove(to, Received, from);
}

// Counts friends but not open requests, so a list can fill up between asking and accepting. That
// is why both SendRequest and Accept call this. If both lists are full, the player is told about
// his own.
void MustHaveRoom(const Call& call, const Text& other) {
    if (CountOf(call.Data, call.Player) >= Most) throw Refusal{400, Full};
    if (CountOf(call.Data, other) >= Most) throw Refusal{400, OtherIsFull};
}

// All checks come before the first write, so a refused request leaves nothing behind. The own id
// needs its own check, since the player has an account and would pass the next one.
void SendRequest(Call& call, const Text& to) {
    const auto has = [&](const char* kind) { return !call.Data.GetText(call.Player, kind, to).IsAbsent(); };
    if (to == call.Player) throw Refusal{400, OwnId};
    if (!HasAccount(call.Data, to)) throw Refusal{400, Nobody};
    if (has(Friend)) throw Refusal{400, AlreadyFriend};
    if (has(Sent)) throw Refusal{400, AlreadyAsked};
    // If the other player has already asked, this one has to accept instead. So no two requests
    // cross between the same players.
    if (has(Received)) throw Refusal{400, AsksHimself};
    MustHaveRoom(call, to);
    call.Data.PutText(call.Player, Sent, to, ToText(call.Now));
    call.Data.PutText(to, Received, call.Player, ToText(call.Now));
}

void Accept(Call& call, const Text& other) {
    // Must come first: Join has removed the request, so a repeated call would otherwise be refused
    // by the next line.
    if (Are(call.Data, call.Player, other)) return; // the game has repeated the request
    if (call.Data.GetText(call.Player, Received, other).IsAbsent()) throw Refusal{400};
    // If there is no room, the request stays open and can be accepted once a place is free.
    MustHaveRoom(call, other);
    Join(call.Data, call.Player, other);
}

// The messages in all languages, in the order in which the game expects them.
constexpr const char *FromFriend =
                         "{0}さんから|From {0}|De la part de {0}|Da {0}|Von {0}|De {0}|{0} 送來的禮物|"
                         "{0} 送来的礼物|{0} 님의 선물|De {0}",
                     *ForInviting =
                         "{0}さんを招待してくれて、ありがとう！|Thank you for inviting {0}!|"
                         "Merci d’avoir invité {0} !|Grazie per aver invitato {0}!|"
                         "Danke, dass du {0} eingeladen hast!|¡Gracias por invitar a {0}!|"
                         "謝謝你邀請了 {0}！|谢谢你邀请了 {0}！|{0} 님을 초대해 줘서 고마워요!|"
                         "Obrigado por convidar {0}!";

// The name is put into every language at once, as each part has its own {0}. A player called "A|B"
// becomes "A B"; otherwise his name would split each part and the game would pick the wrong texts.
Text About(const Store& data, const char* message, const Text& player) {
    return Format(message, GetProfile(data, player).Name.Replace("|", " ")); // "|" separates the languages
}

void RewardInviter(Call& call) {
    // The entry is written by PostFriendInvitationAccept. Its name is empty, so a player has one
    // inviter at a time.
    const Text inviter = call.Data.GetText(call.Player, "invited-by", "");
    const auto isNoted = [&](const Text& id) { return !call.Data.GetText(inviter, "invited", id).IsAbsent(); };
    // Counts also those who delete their account later: unlike the friend code, the support id stays in the list.
    const Text friendId = GetAccount(call.Data, call.Player).SupportID;
    // A note under either id means that this invitation has been counted, so a repeated call sends
    // no second present. The check for a missing inviter stands first, so that isNoted isn't asked
    // about an absent owner.
    if (inviter.IsAbsent() || isNoted(friendId) || isNoted(call.Player)) return;
    call.Data.PutText(inviter, "invited", friendId, "1");
    // The new note is already included: the tenth invitation gives 10 and is still rewarded, the
    // eleventh gives 11 and is noted without a present.
    if (call.Data.AllTexts(inviter, "invited").Count() > InvitationLimit) return;
    SendPresent(call.Data, inviter,
                {.Items = {{int32_t(InvitationItem), InvitationCount}},
                 .Message = About(call.Data, ForInviting, call.Player),
                 .SenderFriendID = call.Player,
                 .Type = int32_t(PresentKind::FRIEND_INVITE)});
}

// Players with a device come first and the neighbours last, so a caller that takes a few from the
// front gets neighbours when the players run out. Friends are included; callers that don't want
// them must remove them.
List<Text> Others(const Call& call) {
    List<Text> others;
    for (const Store::Entry& entry : call.Data.AllTexts("", "device"))
        if (entry.Json != call.Player) others.Add(entry.Json);
    for (const Text& neighbour : Neighbours::All(call.Data)) others.Add(neighbour);
    return others;
}

// Returns as many records as the game asks for.
template <class Record>
List<Record> DescribeSome(const Call& call, const List<Text>& players) {
    List<Record> some = List<Record>::Empty();
    // A text that isn't a number gives 0, and so an empty list.
    const int limit = std::atoi(call.Inputs[0].Str().c_str());
    for (const Text& player : players)
        if (some.Count() < limit) some.Add(DescribePlayer<Record>(GetProfile(call.Data, player)));
    return some;
}

} // namespace

// Looks at one side, which is enough as long as both entries are written and removed together.
bool Friends::Are(const Store& data, const Text& player, const Text& other) {
    return !data.GetText(player, Friend, other).IsAbsent();
}
int32_t Friends::CountOf(const Store& data, const Text& player) { return data.AllTexts(player, Friend).Count(); }
// Checks neither for room nor for a request; Accept has done both before. Requests in both
// directions are dropped, so that friends have none left open.
void Friends::Join(Store& data, const Text& player, const Text& other) {
    data.PutText(player, Friend, other, "1");
    data.PutText(other, Friend, player, "1");
    DropRequest(data, player, other);
    DropRequest(data, other, player);
}
// There is one entry for each sender and receiver, holding the day of the last present. Sent on
// day 19614, it reads "19614" and no longer matches on day 19615, so nothing has to be cleared at
// the change of day.
bool Friends::HasSentToday(const Store& data, const Text& from, const Text& to, int64_t now) {
    return data.GetText(from, Good, to) == ToText(GameDay(now));
}
// Sends without asking whether today's present is already out. Callers must check HasSentToday
// first, as both handlers below do.
void Friends::SendGood(Store& data, const Text& from, const Text& to, int64_t now) {
    data.PutText(from, Good, to, ToText(GameDay(now)));
    // The game draws the contents of the present.
    SendPresent(data, to,
                {.Items = {{int32_t(Define::Item::Id::FriendPresent), 1}},
                 .Message = About(data, FromFriend, from),
                 .SenderFriendID = from,
                 .Type = int32_t(PresentKind::FRIEND_PRESENT)});
}

void AddFriends(Operations& operations) {
    operations.Put(API::GetFriends, Does<FriendListResponse>([](Call& call, FriendListResponse& answer) {
                       // Runs before the list is read, so that a friendship it may change already
                       // shows in this answer.
                       Neighbours::Act(call.Data, call.Player, call.Now);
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
                       answer.ExtraItemList = profile.ExtraItemList;
                       answer.HonerRewardList = profile.HonerRewardList;
                       answer.Level = profile.Level;
                       answer.RirePower = profile.RirePower;
                       const auto figures = call.Data.Get<PutRirePowerRequest>(other, "figures-shown", "");
                       answer.BuildingCount = figures.BuildingCount;
                       answer.CostumeCount = figures.CostumeCount;
                       answer.MasterQuestLevel = figures.MasterQuestLevel;
                       answer.IsSendPresent = HasSentToday(call.Data, call.Player, other, call.Now);
                       // The order decides: a friendship outranks requests, and a received request
                       // outranks a sent one. The entries are the caller's own, so 2 means that
                       // the other player has asked him.
                       answer.FriendStatus = has(Friend) ? 3 : has(Received) ? 2 : has(Sent) ? 1 : 0;
                   }));
    operations.Put(API::GetIsland, Does<GetIslandResponse>([](Call& call, GetIslandResponse& answer) {
                       const auto island = call.Data.Get<PutIslandRequest>(call.Inputs[0], "island", "");
                       // The second input is compared with the stored hash. If they match, the
                       // game has this island already, and an empty text spares sending it again.
                       answer.IslandData = island.IslandHash == call.Inputs[1] ? Text("") : island.IslandData;
                   }));
    operations.Put(API::GetMewkin, Does<GetMewkinResponse>([](Call& call, GetMewkinResponse& answer) {
                       const Text looks = GetProfile(call.Data, call.Inputs[0]).MewkinData;
                       // Works like the island, but no hash is stored with the looks, so it is
                       // computed for each call.
                       answer.MewkinData = CryptograpUtil::GetStringCRC(looks) == call.Inputs[1] ? Text("") : looks;
                   }));
    operations.Put(API::GetRandomUsers, Does<RandomFriendResponse>([](Call& call, RandomFriendResponse& answer) {
                       constexpr int MostNamed = 30;
                       RandomSource random; // own source, since the game may draw from the shared one on another thread
                       answer.FriendIDs = List<Text>::Empty();
                       // Draws without repetition: the last entry moves into the gap and the list
                       // shrinks by one. From A, B, C, D, drawing index 1 names B and leaves A, D,
                       // C. It ends after 30 names or when nobody is left.
                       for (List<Text> others = Others(call);
                            !others.IsEmpty() && answer.FriendIDs.Count() < MostNamed;) {
                           const int drawn = random.Range(0, others.Count());
                           answer.FriendIDs.Add(others[drawn]);
                           others[drawn] = others.Last();
                           others.RemoveAt(others.Count() - 1);
                       }
                   }));
    operations.Put(API::GetVisitor, Does<GetVisitorResponse>([](Call& call, GetVisitorResponse& answer) {
                       answer.VisitorProfiles = DescribeSome<VisitorInfo>(call, Others(call));
                   }));
    operations.Put(API::GetRaidFriendsCandidates,
                   Does<GetCandidateFriendsResponse>([](Call& call, GetCandidateFriendsResponse& answer) {
                       List<Text> strangers = Others(call);
                       strangers.RemoveIf([&](const Text& other) {
                           const auto has = [&](const char* kind) {
                               return !call.Data.GetText(call.Player, kind, other).IsAbsent();
                           };
                           // Players with a full list are removed here, so the free places
                           // computed below are at least 1.
                           return has(Friend) || has(Sent) || has(Received) || CountOf(call.Data, other) >= Most;
                       });
                       answer.CandidateList = DescribeSome<FriendCandidate>(call, strangers);
                       for (FriendCandidate& candidate : answer.CandidateList)
                           candidate.FriendAvailableSlot = Most - CountOf(call.Data, candidate.FriendID);
                   }));
    operations.Put(
        API::PostUsersProfiles, Does<UsersProfileResponse>([](Call& call, UsersProfileResponse& answer) {
            // Ids without an account are skipped, so the answer can be shorter than the list asked
            // for.
            for (const Text& id : call.Read<UsersProfileRequest>().FriendIDs)
                if (HasAccount(call.Data, id))
                    answer.RankingProfiles.Add(DescribePlayer<RankingUserProfile>(GetProfile(call.Data, id)));
        }));

    operations.Put(API::GetFriendRequestsFromMe, Does<ReqUserListResponse>([](Call& call, ReqUserListResponse& answer) {
                       Neighbours::Act(call.Data, call.Player, call.Now);
                       ListRequests(call, Sent, answer);
                   }));
    operations.Put(API::GetFriendRequestsToMe, Does<ReqUserListResponse>([](Call& call, ReqUserListResponse& answer) {
                       ListRequests(call, Received, answer);
                   }));
    // Makes a handler from a function that takes the other player's id, which is the first input.
    // It accepts a plain function pointer, so the lambdas passed to it can't capture anything.
    const auto with = [](void (*act)(Call & call, const Text& other)) {
        return Does<ResponseBase>([act](Call& call, ResponseBase&) { act(call, call.Inputs[0]); });
    };
    operations.Put(API::PostFriendRequestsFromMeSend, with(SendRequest));
    operations.Put(API::PutFriendRequestsFromMeCancel,
                   with([](Call& call, const Text& other) { DropRequest(call.Data, call.Player, other); }));
    // Here the other player is the sender, so the arguments are the reverse of those for
    // cancelling.
    operations.Put(API::PutFriendRequestsToMeRefuse,
                   with([](Call& call, const Text& other) { DropRequest(call.Data, other, call.Player); }));
    operations.Put(API::PutFriendRequestsToMeAccept, with(Accept));
    // Both sides must go, or one player would still see the other as a friend. The note of today's
    // present stays, so ending and renewing a friendship doesn't allow a second one on the same
    // day.
    operations.Put(API::PutFriendsCancel, with([](Call& call, const Text& other) {
                       call.Data.Remove(call.Player, Friend, other);
                       call.Data.Remove(other, Friend, call.Player);
                   }));
    operations.Put(API::SendGood, with([](Call& call, const Text& other) {
                       if (!Are(call.Data, call.Player, other))
                           throw Refusal{400, ApiRequest::PUTFRIENDGOOD_CODE_NOTFRIEND};
                       if (HasSentToday(call.Data, call.Player, other, call.Now))
                           throw Refusal{400, ApiRequest::PUTFRIENDGOOD_CODE_ALREADYSEND};
                       SendGood(call.Data, call.Player, other, call.Now);
                   }));
    // Friends who have had their present today are passed over instead of refused, so the call can
    // be repeated without sending twice.
    operations.Put(API::PutFriendsGoodSendAll, Does<ResponseBase>([](Call& call, ResponseBase&) {
                       for (const Store::Entry& entry : call.Data.AllTexts(call.Player, Friend))
                           if (!HasSentToday(call.Data, call.Player, entry.Name, call.Now))
                               SendGood(call.Data, call.Player, entry.Name, call.Now);
                   }));
    operations.Put(API::PostFriendRequestsFromMeSendMulti,
                   Does<PostFriendRequestsFromMeSendMultiResponse>(
                       [](Call& call, PostFriendRequestsFromMeSendMultiResponse& answer) {
                           answer.FriendIDSlice = List<Text>::Empty();
                           for (const Text& id : call.Read<PostFriendRequestsFromMeSendMultiRequest>().FriendIDSlice)
                               try {
                                   // One refusal doesn't stop the rest. An id that is listed twice
                                   // is refused the second time as already asked, so it is named
                                   // once.
                                   SendRequest(call, id);
                                   answer.FriendIDSlice.Add(id);
                               } catch (const Refusal&) {
                                   // The response names the players who were asked.
                               }
                       }));

    operations.Put(API::GetFriendInvitation,
                   Does<GetFriendInvitationResponse>([](Call& call, GetFriendInvitationResponse& answer) {
                       answer.CodeInputReceptionSec = 7 * 86400;
                       answer.CompleteProgressID = InvitationStep;
                       answer.FriendCount = call.Data.AllTexts(call.Player, Friend).Count();
                       answer.InviteSelfRewardLimit = InvitationLimit;
                       answer.InviteSelfReward = answer.InvitedVisitorReward = {
                           {.ItemID = int32_t(InvitationItem), .ItemNum = InvitationCount}};
                       // Includes invitations beyond the limit, since RewardInviter notes those
                       // too, so this can exceed InviteSelfRewardLimit.
                       answer.InvitedVisitorCompleteCount = call.Data.AllTexts(call.Player, "invited").Count();
                       if (!call.IsPrivate) return;
                       // Nobody could accept an invitation, so the game doesn't offer any, and asks for no code.
                       answer.InvitedVisitorCompleteCount = InvitationLimit;
                       answer.CodeInputReceptionSec = 0;
                   }));
    operations.Put(API::PostFriendInvitationAccept,
                   Does<FriendInvitationAcceptResponse>([](Call& call, FriendInvitationAcceptResponse& answer) {
                       const Text code = call.Read<FriendInvitationAcceptRequest>().InvitationCode;
                       // The caller isn't among the others, so his own code is refused as invalid.
                       for (const Text& other : Others(call))
                           if (GetAccount(call.Data, other).InvitationCode == code) answer.InvitationFriendID = other;
                       if (answer.InvitationFriendID.IsAbsent())
                           throw Refusal{400, ApiRequest::POSTFRIENDINVITE_CODE_INVALIDCODE};
                       // Nothing is paid yet; the reward waits for PutFriendInvitationComplete.
                       call.Data.PutText(call.Player, "invited-by", "", answer.InvitationFriendID);
                   }));
    // Succeeds without any change if no code was accepted before or the invitation is already
    // noted.
    operations.Put(API::PutFriendInvitationComplete,
                   Does<ResponseBase>([](Call& call, ResponseBase&) { RewardInviter(call); }));
}
