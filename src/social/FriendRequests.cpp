/*
 * Sends one request to the server per operation, waits for its outcome and turns it into an Answer
 * with a text for the player. The operations for a single player go through Call, while SendToAll
 * builds its own callbacks; both let Explain translate an error. Local state changes after a
 * success: the analytics get an entry and a known profile in PlayerProfiles gets its new state,
 * and some operations also update FriendManager or FriendLists. After a refusal or a lost
 * connection, these stay as they were.
 */
#include "social/FriendRequests.h"

#include "analytics/FriendLogs.h"
#include "assets/LocalizeManager.h"
#include "server/ApiRequest.h"
#include "server/records/FriendRecords.h"
#include "server/records/SessionRecords.h"
#include "social/FriendLists.h"
#include "social/FriendManager.h"
#include "social/PlayerProfiles.h"

#include <algorithm>

namespace ApiRequest = tavro_App_API::ApiRequest;
using tavro_App_API::ApiCall, tavro_App_API::ErrorResponse, tavro_App_API::ResponseBase;
using State = PlayerInfoData::PlayerState;

namespace {

// Maps the server's error codes to wordings. IsPointless defaults to true, so a row says false
// where a later attempt can succeed without any change to the request itself.
constexpr struct {
    int32_t Code;
    const char* Wording;
    bool IsPointless = true;
} Refusals[] = {
    {27, "COMMON_FRIEND_ALREADY_PENDING"},
    {28, "COMMON_FRIEND_FULL", false}, // succeeds as soon as there is room
    {29, "COMMON_FRIEND_FULL_2"},
    {30, "COMMON_FRIEND_ALREADY_REQUESTING"},
    {34, "COMMON_FRIEND_REQUEST_FULL", false},
    {35, "COMMON_FRIEND_REQUEST_FULL_2"},
    {36, "COMMON_FRIEND_ALREADY_FRIEND"},
    {60, "OPTIONFRIEND_EMPTY"},
    {61, "OPTIONFRIEND_OWN_ID"},
};

// A missing error is looked up as code 0, which no row has, so it ends like an unknown code:
// COMMON_ERROR, with IsPointless false. For example, code 29 gives COMMON_FRIEND_FULL_2 and true,
// but 28 gives COMMON_FRIEND_FULL and false.
FriendRequests::Answer Explain(const Shared<ErrorResponse>& error) {
    const auto* row = std::ranges::find(Refusals, error ? error->Code : 0, [](const auto& each) { return each.Code; });
    const bool isKnown = row != std::end(Refusals);
    return {false, LocalizeManager::GetWording(isKnown ? row->Wording : "COMMON_ERROR"), isKnown && row->IsPointless};
}

// Makes an awaitable task of an API call that reports through callbacks. The success answer is
// built before the request goes out, as it needs nothing from the response; a failure is worded
// when it arrives.
Task<FriendRequests::Answer> Call(const ApiCall<ResponseBase, Text>& call, const Text& id, const char* done,
                                  bool isMuted) {
    const Reply<FriendRequests::Answer> answer;
    // The lambda holds a Callback of its own because this function can return before the response
    // arrives.
    const auto fail = [tell = Callback<FriendRequests::Answer>(answer)](const Shared<ErrorResponse>& error) {
        tell(Explain(error));
    };
    call(id, answer.Tells<const Shared<ResponseBase>&>({true, LocalizeManager::GetWording(done)}), {Process, fail},
         {.Mute = isMuted, .ShowConnect = true});
    return answer.Get();
}

int32_t FriendCount() { return FriendManager::Instance()->GetFriendInfoDataDic_FriendCount(); }

} // namespace

// Shared by Send and SendToAll. The friend count is logged unchanged, since a request doesn't make
// a friend yet.
static void Note(const Text& friendId, FriendRequests::Source source) {
    ActionLog::Send_friend_req(
        {.type = 0, .req_seg = static_cast<int32_t>(source), .friends = FriendCount(), ._friend_id = friendId});
    PlayerProfiles::SetState(friendId, State::FriendRequest);
}

Task<FriendRequests::Answer> FriendRequests::Send(Text friendId, Source source) {
    const Answer answer =
        co_await Call(ApiRequest::PostFriendRequestsFromMeSend, friendId, "OPTIONFRIEND_SEND_REQUEST", true);
    if (answer.IsDone) Note(friendId, source);
    co_return answer;
}

// Success is judged by the ids in the response, not by those that were asked for. If three ids are
// sent and two come back, those two are noted and the answer is done. If none comes back, the
// answer isn't done although the request itself went through, and IsPointless stays false.
Task<FriendRequests::Answer> FriendRequests::SendToAll(List<Text> friendIds) {
    using Asked = tavro_App_API::PostFriendRequestsFromMeSendMultiResponse;
    const Reply<Answer> answer;
    const auto succeed = [tell = Callback<Answer>(answer)](const Shared<Asked>& asked) {
        const bool isAny = asked && !asked->FriendIDSlice.IsEmpty();
        if (isAny)
            for (const Text& id : asked->FriendIDSlice) {
                Note(id, Source::Home);
                FriendLists::NoteRequest(id);
            }
        tell({isAny,
              LocalizeManager::GetWording(isAny ? "OPTIONFRIEND_APPLICATION_SUCCESS" : "OPTIONFRIEND_SEND_ERROR")});
    };
    const auto fail = [tell = Callback<Answer>(answer)](const Shared<ErrorResponse>& error) { tell(Explain(error)); };
    ApiRequest::PostFriendRequestsFromMeSendMulti({.FriendIDSlice = friendIds}, {Process, succeed}, {Process, fail},
                                                  {.Mute = true});
    return answer.Get();
}

Task<FriendRequests::Answer> FriendRequests::Withdraw(Text friendId) {
    const Answer answer =
        co_await Call(ApiRequest::PutFriendRequestsFromMeCancel, friendId, "OPTIONFRIEND_APPLICATIONCANCEL_FIN", false);
    if (!answer.IsDone) co_return answer;
    FriendManager::Instance()->RemoveFriendInfoData(friendId);
    PlayerProfiles::SetState(friendId, State::NotFriend);
    co_return answer;
}

Task<FriendRequests::Answer> FriendRequests::Accept(Text friendId) {
    const Answer answer =
        co_await Call(ApiRequest::PutFriendRequestsToMeAccept, friendId, "OPTIONFRIEND_APPROVED", false);
    if (!answer.IsDone) co_return answer;
    // The friend list is reloaded further down, so the new friend is added by hand: with 4 friends
    // before, 5 is logged. If this moved below GetFriendList(), the + 1 would have to go.
    ActionLog::Send_friend_app({.type = 0, .friends = FriendCount() + 1, ._friend_id = friendId});
    PlayerProfiles::SetState(friendId, State::Friend);
    co_await FriendManager::Instance()->GetFriendList();
    co_await FriendLists::Received(); // updates the mark for open requests
    co_return answer;
}

Task<FriendRequests::Answer> FriendRequests::Refuse(Text friendId) {
    const Answer answer = co_await Call(ApiRequest::PutFriendRequestsToMeRefuse, friendId, "OPTIONFRIEND_DENY", false);
    if (!answer.IsDone) co_return answer;
    ActionLog::Send_friend_app({.type = 1, .friends = FriendCount(), ._friend_id = friendId});
    PlayerProfiles::SetState(friendId, State::NotFriend);
    co_return answer;
}

Task<FriendRequests::Answer> FriendRequests::EndFriendship(Text friendId) {
    const Answer answer = co_await Call(ApiRequest::PutFriendsCancel, friendId, "OPTIONFRIEND_REMOVED", false);
    if (!answer.IsDone) co_return answer;
    // Logged before the removal, while FriendCount() still includes this friend: 5 friends are
    // logged as 4.
    ActionLog::Send_friend_delete({.friends = FriendCount() - 1, ._friend_id = friendId});
    FriendManager::Instance()->RemoveFriendInfoData(friendId);
    PlayerProfiles::SetState(friendId, State::NotFriend);
    co_return answer;
}
