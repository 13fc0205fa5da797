/*
 * Holds the data that are exchanged with the server about friends, friend requests, candidates,
 * visitors, ranking profiles and invitations. Some answers bring whole profiles and others just a
 * list of FriendIDs, for which UsersProfileRequest can ask for the profiles. Each kind of profile
 * is a struct of its own with a different choice of fields, and its AfterRead cleans what came
 * from the other player's game. FriendID is the key that joins the data about one player across
 * these structs.
 */
#pragma once

#include "core/Prelude.h"
#include "server/records/ResponseBase.h"

namespace tavro_App_API {

struct ExtraItem {
    int32_t Amount = 0;
    int32_t ItemID = 0;
    DESCRIBED(ExtraItem);
};

struct HonorReward {
    int32_t Amount = 0;
    int32_t HonorID = 0;
    DESCRIBED(HonorReward);
};

// Serves as an answer and as a list element: it inherits from ResponseBase, and FriendListResponse
// holds a list of it. Each element therefore has its own base fields, separate from those of the
// answer around the list.
struct UserInfoResponse : ResponseBase {
    Text ActivityData;
    Text MewkinData;
    int32_t AppVersion = 0;
    List<ExtraItem> ExtraItemList;
    Text FriendID;
    List<HonorReward> HonerRewardList;
    Text InvitationCode;
    int32_t LastLogin = 0;
    int32_t Level = 0;
    int32_t MasterRankingRibbonID = 0;
    int32_t MasterRankingRibbonLimitedAt = 0;
    Text Name;
    int32_t RirePower = 0;
    void AfterRead();
    DESCRIBED(UserInfoResponse);
};

// Not an answer itself but an element of ReqUserListResponse, so the fields of ResponseBase are
// found in that answer and not here.
struct FriendRequestUserInfo {
    Text MewkinData;
    int32_t AppVersion = 0;
    Text FriendID;
    int32_t LastLogin = 0;
    int32_t Level = 0;
    int32_t MasterRankingRibbonID = 0;
    int32_t MasterRankingRibbonLimitedAt = 0;
    Text Name;
    int32_t RirePower = 0;
    int32_t ReqTime = 0;
    void AfterRead();
    DESCRIBED(FriendRequestUserInfo);
};

struct FriendCandidate {
    Text MewkinData;
    int32_t AppVersion = 0;
    int32_t FriendAvailableSlot = 0;
    Text FriendID;
    int32_t MasterRankingRibbonID = 0;
    int32_t MasterRankingRibbonLimitedAt = 0;
    Text Name;
    int32_t RirePower = 0;
    void AfterRead();
    DESCRIBED(FriendCandidate);
};

struct VisitorInfo {
    Text MewkinData;
    int32_t AppVersion = 0;
    List<ExtraItem> ExtraItemList;
    Text FriendID;
    int32_t Level = 0;
    int32_t MasterRankingRibbonID = 0;
    int32_t MasterRankingRibbonLimitedAt = 0;
    Text Name;
    int32_t RirePower = 0;
    void AfterRead();
    DESCRIBED(VisitorInfo);
};

struct RankingUserProfile {
    Text MewkinData;
    Text FriendID;
    int32_t Level = 0;
    int32_t MasterRankingRibbonID = 0;
    // 64 bits wide here but 32 in the other profiles, so copying the value into one of those
    // narrows it.
    int64_t MasterRankingRibbonLimitedAt = 0;
    Text Name;
    void AfterRead();
    DESCRIBED(RankingUserProfile);
};

struct InvitationItemSet {
    int32_t ItemID = 0;
    int32_t ItemNum = 0;
    DESCRIBED(InvitationItemSet);
};

struct FriendListResponse : ResponseBase {
    List<UserInfoResponse> Users;
    DESCRIBED(FriendListResponse);
};

struct ReqUserListResponse : ResponseBase {
    List<FriendRequestUserInfo> Users;
    DESCRIBED(ReqUserListResponse);
};

struct GetUserDetailResponse : ResponseBase {
    Text ActivityData;
    Text MewkinData;
    int32_t AppVersion = 0;
    int32_t BuildingCount = 0;
    int32_t CostumeCount = 0;
    List<ExtraItem> ExtraItemList;
    // This struct has FriendName where the profiles have Name, and no FriendID. The code that gets
    // the answer must know from its request which friend it is about.
    Text FriendName;
    int32_t FriendStatus = 0;
    List<HonorReward> HonerRewardList;
    bool IsSendPresent = false;
    int32_t Level = 0;
    int32_t MasterQuestLevel = 0;
    int32_t RirePower = 0;
    void AfterRead();
    DESCRIBED(GetUserDetailResponse);
};

struct GetCandidateFriendsResponse : ResponseBase {
    List<FriendCandidate> CandidateList;
    DESCRIBED(GetCandidateFriendsResponse);
};

struct GetVisitorResponse : ResponseBase {
    List<VisitorInfo> VisitorProfiles;
    DESCRIBED(GetVisitorResponse);
};

struct UsersProfileResponse : ResponseBase {
    // Match a profile to a requested player by its FriendID and not by its position, because
    // nothing in the type ties the order or the length of this list to the request.
    List<RankingUserProfile> RankingProfiles;
    DESCRIBED(UsersProfileResponse);
};

struct RandomFriendResponse : ResponseBase {
    List<Text> FriendIDs;
    DESCRIBED(RandomFriendResponse);
};

struct PostFriendRequestsFromMeSendMultiResponse : ResponseBase {
    List<Text> FriendIDSlice;
    DESCRIBED(PostFriendRequestsFromMeSendMultiResponse);
};

struct GetFriendInvitationResponse : ResponseBase {
    int32_t CodeInputReceptionSec = 0;
    int32_t CompleteProgressID = 0;
    int32_t FriendCount = 0;
    // The rewards for the two sides of an invitation are separate lists of the same type, so
    // mixing this one up with InvitedVisitorReward would compile.
    List<InvitationItemSet> InviteSelfReward;
    int32_t InviteSelfRewardLimit = 0;
    int32_t InvitedVisitorCompleteCount = 0;
    List<InvitationItemSet> InvitedVisitorReward;
    DESCRIBED(GetFriendInvitationResponse);
};

struct FriendInvitationAcceptResponse : ResponseBase {
    Text InvitationFriendID;
    DESCRIBED(FriendInvitationAcceptResponse);
};

struct FriendInvitationAcceptRequest {
    Text InvitationCode;
    DESCRIBED(FriendInvitationAcceptRequest);
};

struct PostFriendRequestsFromMeSendMultiRequest {
    // The answer has a list of the same name. Read that one to learn what the server returned
    // instead of assuming that it equals this one.
    List<Text> FriendIDSlice;
    DESCRIBED(PostFriendRequestsFromMeSendMultiRequest);
};

struct UsersProfileRequest {
    List<Text> FriendIDs;
    DESCRIBED(UsersProfileRequest);
};

} // namespace tavro_App_API
