/*
 * Sends presents to one friend or to all who wait for one, and gives the player the reward. Send
 * goes through Ask, which turns the callbacks of the request into a result that can be awaited,
 * while SendToAll uses a single request for everyone. Both end in Reward, which records the time
 * for each friend; IsEnableSendPresent and WhoWaits read these times to find out who can get a
 * present.
 */
#include "social/FriendPresents.h"

#include "analytics/FriendLogs.h"
#include "core/DateTimeUtil.h"
#include "design/DesignTables.h"
#include "save/UserData.h"
#include "save/items/Item.h"
#include "save/player/Player.h"
#include "server/ApiRequest.h"
#include "server/records/SessionRecords.h"
#include "social/FriendManager.h"

namespace ApiRequest = tavro_App_API::ApiRequest;
using tavro_App_API::ErrorResponse;

static Data::UserData& Save() { return *Data::UserData::Instance(); }

bool FriendPresents::IsEnableSendPresent(const Text& friendId) {
    // A friend without an entry gets time 0, which lies in 1970 and so counts as an earlier day.
    const int64_t last = Save().mPlayer->mSendPresentLastTimeDict.Get(friendId, 0);
    return DateTimeUtil::IsNextDayRocket(DateTime::FromUnixSeconds(last), DateTimeUtil::Now());
}

// Sends a present. If the server has got today's present already, for example from another device, or if the other
// player is no longer a friend, that also counts as success, and the player gets the reward.
static Task<bool> Ask(Text friendId, FriendPresents::Place place) {
    const Reply<bool> answer;
    // The callbacks run after this function has returned, so they hold copies of its values and no
    // references.
    const auto succeed = [=, tell = answer.Tells<>(true)] {
        ActionLog::Send_friend_present({._friend_id = friendId, .type = static_cast<int32_t>(place)});
        tell();
    };
    const auto fail = [yes = answer.Tells<>(true), no = answer.Tells<>(false)](const Shared<ErrorResponse>& error) {
        // The error can be null; code 0 then stands for no known reason.
        const int32_t code = error ? error->Code : 0;
        const bool isSent =
            code == ApiRequest::PUTFRIENDGOOD_CODE_ALREADYSEND || code == ApiRequest::PUTFRIENDGOOD_CODE_NOTFRIEND;
        isSent ? yes() : no();
    };
    ApiRequest::PutFriendsGoodSend(friendId, {Process, succeed}, {Process, fail});
    return answer.Get();
}

static FriendPresents::Sent Reward(const List<Text>& friends) {
    using Define::ActionLog::GET_SPOT;
    const Shared<FriendPresentRewardDatas> rewards = GetTables().FriendPresentRewardData;
    const Shared<FriendPresentRewardDatas::Reward> drawn = rewards ? rewards->GetSendReward() : nullptr;
    // The reward is copied because its number is multiplied below. Changing the table's own entry
    // would raise later rewards too.
    FriendPresents::Sent sent{true, drawn ? New<FriendPresentRewardDatas::Reward>(*drawn) : nullptr};
    const Data::UserData::Together together;
    // Recorded even if no reward was drawn, since the present has been sent.
    for (const Text& id : friends) Save().mPlayer->mSendPresentLastTimeDict.Put(id, DateTimeUtil::NowSeconds());
    if (sent.Reward) {
        // One reward is drawn for all: with a number of 5 and 3 friends, the player gets 15.
        sent.Reward->num *= friends.Count();
        Save().mItem->AddItemWithActionLog(sent.Reward->itemId, sent.Reward->num, GET_SPOT::FrendPresentSendReward, 0,
                                           0, true);
    }
    Save().SaveAll();
    return sent;
}

Task<FriendPresents::Sent> FriendPresents::Send(Text friendId, Place place) {
    // After a failure no time is recorded, so the friend still counts as waiting.
    co_return co_await Ask(friendId, place) ? Reward({friendId}) : Sent();
}

List<Text> FriendPresents::WhoWaits() {
    auto waiting = List<Text>::Empty();
    // The dictionary also holds players who aren't friends, so the flag is checked.
    for (const auto& [id, info] : FriendManager::Instance()->FriendInfoDataDic)
        if (info->IsFriend && IsEnableSendPresent(id)) waiting.Add(id);
    return waiting;
}

Task<FriendPresents::Sent> FriendPresents::SendToAll() {
    // The list is fixed before the request, so the log, the times and the reward cover the same
    // friends even if the dictionary changes during the wait.
    const List<Text> friends = WhoWaits();
    if (friends.IsEmpty() || !co_await ApiRequest::PutFriendsGoodSendAll.Ask({.ShowConnect = true})) co_return Sent();
    for (const Text& id : friends)
        ActionLog::Send_friend_present({._friend_id = id, .type = static_cast<int32_t>(Place::ForAll)}, false);
    co_return Reward(friends);
}
