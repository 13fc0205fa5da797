#pragma once

#include "core/Prelude.h"
#include "design/companions/VisitMyMewkinData.h"
#include "design/events/UserActivityManifest.h"
#include "server/records/FriendRecords.h"

// A row in a list of players.
struct TableFriendListViewData {
    // The relation to the player who sees the list: a friend, the sender of a friend request, the result of a search,
    // the receiver of a request, a player who can get a request, or a partner for the eating contest.
    ENUM(TYPE, int32_t, FrienList, Reception, Search, Requesting, Request, EatingContest);

    TYPE Type = TYPE::FrienList;
    int32_t Index = 0; // the number that is shown, from 1
    Text Name;
    int32_t StageId = 0;
    Text FriendId;
    int32_t AppVersion = 0;
    Shared<VisitMyMewkinData> UserMewkinData = New<VisitMyMewkinData>();
    int32_t RibbonId = 0;
    int32_t RibbonLimitedAt = 0; // Unix seconds
    int32_t RirePower = 0;
    List<tavro_App_API::HonorReward> HonerRewardList;
    UserActivityManifest UserActivity;
    int32_t ApplyStatus = 0; // 1 if a friend request has been sent
    bool IsSelect = false, IsUpdate = false;
};
