#include "social/FriendRequests.h"

#include "analytics/FriendLogs.h"
#include "assets/LocalizeManager.h"
#include "server/ApiRequest.h"
#include "server/records/SessionRecords.h"
#include "social/FriendManager.h"

#include <algorithm>

namespace ApiRequest = tavro_App_API::ApiRequest;
using tavro_App_API::ApiCall, tavro_App_API::ErrorResponse, tavro_App_API::ResponseBase;

namespace {

constexpr struct {
    int32_t Code;
    const char* Wording;
} Refusals[] = {
    {27, "COMMON_FRIEND_ALREADY_PENDING"},    {28, "COMMON_FRIEND_FULL"},         {29, "COMMON_FRIEND_FULL_2"},
    {30, "COMMON_FRIEND_ALREADY_REQUESTING"}, {34, "COMMON_FRIEND_REQUEST_FULL"}, {35, "COMMON_FRIEND_REQUEST_FULL_2"},
    {36, "COMMON_FRIEND_ALREADY_FRIEND"},     {60, "OPTIONFRIEND_EMPTY"},
};

Task<FriendRequests::Answer> Call(const ApiCall<ResponseBase, Text>& call, const Text& id, const char* done,
                                  bool isMuted) {
    const Reply<FriendRequests::Answer> answer;
    const auto fail = [tell = Callback<FriendRequests::Answer>(answer)](const Shared<ErrorResponse>& error) {
        const auto* row =
            std::ranges::find(Refusals, error ? error->Code : 0, [](const auto& each) { return each.Code; });
        const char* key = row == std::end(Refusals) ? "COMMON_ERROR" : row->Wording;
        tell({false, LocalizeManager::GetWording(key)});
    };
    call(id, answer.Tells<const Shared<ResponseBase>&>({true, LocalizeManager::GetWording(done)}), {Process, fail},
         {.Mute = isMuted, .ShowConnect = true});
    return answer.Get();
}

int32_t FriendCount() { return FriendManager::Instance()->GetFriendInfoDataDic_FriendCount(); }

} // namespace

Task<FriendRequests::Answer> FriendRequests::Send(Text friendId) {
    const Answer answer =
        co_await Call(ApiRequest::PostFriendRequestsFromMeSend, friendId, "OPTIONFRIEND_SEND_REQUEST", true);
    if (answer.IsDone)
        ActionLog::Send_friend_req({.type = 0, .req_seg = 3, .friends = FriendCount(), ._friend_id = friendId});
    co_return answer;
}

Task<FriendRequests::Answer> FriendRequests::Accept(Text friendId) {
    const Answer answer =
        co_await Call(ApiRequest::PutFriendRequestsToMeAccept, friendId, "OPTIONFRIEND_APPROVED", false);
    if (!answer.IsDone) co_return answer;
    ActionLog::Send_friend_app({.type = 0, .friends = FriendCount() + 1, ._friend_id = friendId});
    co_await FriendManager::Instance()->GetFriendList();
    co_return answer;
}
