#pragma once

#include "core/Prelude.h"

namespace Data::User {

// A player whom the server has suggested as a friend.
struct FriendCandidate {
    Text MewkinData; // JSON of a VisitMyMewkinData
    int32_t AppVersion = 0;
    int32_t FriendAvailableSlot = 0;
    Text FriendID;
    int32_t MasterRankingRibbonID = 0;
    int32_t MasterRankingRibbonLimitedAt = 0;
    Text Name;
    int32_t RirePower = 0;
    DESCRIBED(FriendCandidate);
};

struct RecommendedFriend : FriendCandidate {
    int32_t ApplyStatus = 0; // the state of a friend request to that player
    DESCRIBED(RecommendedFriend);
};

} // namespace Data::User
