/*
 * Lists the members of the records about friends, visitors and invitations, and cleans those that
 * hold another player's profile. The profiles overlap without being equal, so they all use the
 * same CleanUp, which skips the steps for fields that a profile lacks. The cleaning belongs to the
 * profile and not to the answer around it, so FriendListResponse and similar lists need no code of
 * their own.
 */
#include "server/records/FriendRecords.h"

#include "server/records/FromPlayers.h"

namespace tavro_App_API {

DESCRIBE(ExtraItem, FIELD(Amount), FIELD(ItemID));
DESCRIBE(HonorReward, FIELD(Amount), FIELD(HonorID));
// FIELD takes the name of a member, so HonerRewardList must be spelled as in the header, although
// its elements are of type HonorReward.
DESCRIBE(UserInfoResponse, BASE(ResponseBase), FIELD(ActivityData), FIELD(MewkinData), FIELD(AppVersion),
         FIELD(ExtraItemList), FIELD(FriendID), FIELD(HonerRewardList), FIELD(InvitationCode), FIELD(LastLogin),
         FIELD(Level), FIELD(MasterRankingRibbonID), FIELD(MasterRankingRibbonLimitedAt), FIELD(Name),
         FIELD(RirePower));
DESCRIBE(FriendRequestUserInfo, FIELD(MewkinData), FIELD(AppVersion), FIELD(FriendID), FIELD(LastLogin), FIELD(Level),
         FIELD(MasterRankingRibbonID), FIELD(MasterRankingRibbonLimitedAt), FIELD(Name), FIELD(RirePower),
         FIELD(ReqTime));
DESCRIBE(FriendCandidate, FIELD(MewkinData), FIELD(AppVersion), FIELD(FriendAvailableSlot), FIELD(FriendID),
         FIELD(MasterRankingRibbonID), FIELD(MasterRankingRibbonLimitedAt), FIELD(Name), FIELD(RirePower));
DESCRIBE(VisitorInfo, FIELD(MewkinData), FIELD(AppVersion), FIELD(ExtraItemList), FIELD(FriendID), FIELD(Level),
         FIELD(MasterRankingRibbonID), FIELD(MasterRankingRibbonLimitedAt), FIELD(Name), FIELD(RirePower));
DESCRIBE(RankingUserProfile, FIELD(MewkinData), FIELD(FriendID), FIELD(Level), FIELD(MasterRankingRibbonID),
         FIELD(MasterRankingRibbonLimitedAt), FIELD(Name));
DESCRIBE(InvitationItemSet, FIELD(ItemID), FIELD(ItemNum));
DESCRIBE(FriendListResponse, BASE(ResponseBase), FIELD(Users));
DESCRIBE(ReqUserListResponse, BASE(ResponseBase), FIELD(Users));
DESCRIBE(GetUserDetailResponse, BASE(ResponseBase), FIELD(ActivityData), FIELD(MewkinData), FIELD(AppVersion),
         FIELD(BuildingCount), FIELD(CostumeCount), FIELD(ExtraItemList), FIELD(FriendName), FIELD(FriendStatus),
         FIELD(HonerRewardList), FIELD(IsSendPresent), FIELD(Level), FIELD(MasterQuestLevel), FIELD(RirePower));
DESCRIBE(GetCandidateFriendsResponse, BASE(ResponseBase), FIELD(CandidateList));
DESCRIBE(GetVisitorResponse, BASE(ResponseBase), FIELD(VisitorProfiles));
DESCRIBE(UsersProfileResponse, BASE(ResponseBase), FIELD(RankingProfiles));
DESCRIBE(RandomFriendResponse, BASE(ResponseBase), FIELD(FriendIDs));
DESCRIBE(PostFriendRequestsFromMeSendMultiResponse, BASE(ResponseBase), FIELD(FriendIDSlice));
DESCRIBE(GetFriendInvitationResponse, BASE(ResponseBase), FIELD(CodeInputReceptionSec), FIELD(CompleteProgressID),
         FIELD(FriendCount), FIELD(InviteSelfReward), FIELD(InviteSelfRewardLimit), FIELD(InvitedVisitorCompleteCount),
         FIELD(InvitedVisitorReward));
DESCRIBE(FriendInvitationAcceptResponse, BASE(ResponseBase), FIELD(InvitationFriendID));
DESCRIBE(FriendInvitationAcceptRequest, FIELD(InvitationCode));
DESCRIBE(PostFriendRequestsFromMeSendMultiRequest, FIELD(FriendIDSlice));
DESCRIBE(UsersProfileRequest, FIELD(FriendIDs));

// Cleans Name, both JSON texts, Level and RirePower. A Level of -3 becomes 0, while LastLogin and
// AppVersion keep the values that were read.
void UserInfoResponse::AfterRead() { CleanUp(*this); }
void FriendRequestUserInfo::AfterRead() { CleanUp(*this); }
// This record has no Level, which leaves Name, MewkinData and RirePower to clean.
// FriendAvailableSlot isn't among the names that CleanUp looks for.
void FriendCandidate::AfterRead() { CleanUp(*this); }
void VisitorInfo::AfterRead() { CleanUp(*this); }
// Cleans Name, MewkinData and Level. MasterRankingRibbonLimitedAt is an int64_t in this record, so
// it couldn't be passed to CleanUpNumber, which takes an int32_t&.
void RankingUserProfile::AfterRead() { CleanUp(*this); }
// The name is in FriendName here, which CleanUp tests for separately from Name. BuildingCount,
// CostumeCount and MasterQuestLevel are also raised to at least 0, besides Level and RirePower.
void GetUserDetailResponse::AfterRead() { CleanUp(*this); }

} // namespace tavro_App_API
