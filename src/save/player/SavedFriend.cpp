/*
 * Describes how suggested friends are saved; a recommended friend has the fields of a candidate
 * and the request's state.
 */
#include "save/player/SavedFriend.h"

#include "save/TimeMarks.h"

namespace Data::User {

DESCRIBE(FriendCandidate, FIELD(MewkinData), FIELD(AppVersion), FIELD(FriendAvailableSlot), FIELD(FriendID),
         FIELD(MasterRankingRibbonID), FIELD(MasterRankingRibbonLimitedAt, Anytime), FIELD(Name), FIELD(RirePower));
DESCRIBE(RecommendedFriend, BASE(FriendCandidate), FIELD(ApplyStatus));

} // namespace Data::User
