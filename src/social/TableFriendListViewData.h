#pragma once

#include "core/Prelude.h"
#include "design/companions/VisitMyMewkinData.h"
#include "design/events/UserActivityManifest.h"
#include "server/records/FriendRecords.h"

// A row in a list of players.
struct TableFriendListViewData {
    // What the player is to the one who looks at the list: a friend, someone who asks to be one, one who was found or
    // asked, one who can be asked, or a partner for the eating contest.
    ENUM(TYPE, int32_t, FrienList, Reception, Search, Requesting, Request, EatingContest);

    TYPE Type = TYPE::FrienList;
    int32_t Index = 0; // shown, from 1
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
    int32_t ApplyStatus = 0; // 1 once the player was asked
    bool IsSelect = false, IsUpdate = false;
};
