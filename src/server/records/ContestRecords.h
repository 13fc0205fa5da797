/*
 * Holds the data that are exchanged with the server for competitions, master rankings, raids,
 * search events and votes. A puzzle is framed by two messages: the answer to the start gives a
 * PuzzleSessionID, and the finish request sends it back with the score and the stage. For the
 * rankings, the names of the users come with the matching answer, while the score records refer to
 * users by FriendID. Structs with AfterRead hold data from other players' games and are cleaned as
 * they are read; the others keep their values as received.
 */
#pragma once

#include "core/Prelude.h"
#include "server/records/ResponseBase.h"

namespace tavro_App_API {

struct PostCompetitionRankingMatchingRequest {
    Text RankingID;
    DESCRIBED(PostCompetitionRankingMatchingRequest);
};

struct CompetitionRankingMatchingUsers {
    Text FriendID;
    Text Name;
    void AfterRead();
    DESCRIBED(CompetitionRankingMatchingUsers);
};

struct PostCompetitionRankingMatchingResponse : ResponseBase {
    // The type needs its namespace because the member has the same name and hides it inside this
    // struct. Without it, one name would have two meanings in the same class, which C++ doesn't
    // allow.
    List<tavro_App_API::CompetitionRankingMatchingUsers> CompetitionRankingMatchingUsers;
    int32_t RankingCount = 0;
    int32_t ScoreUpperLimit = 0;
    DESCRIBED(PostCompetitionRankingMatchingResponse);
};

struct PutCompetitionRankingMatchingPartnerRequest {
    Text FriendID;
    Text RankingID;
    DESCRIBED(PutCompetitionRankingMatchingPartnerRequest);
};

struct PuzzleSessionRecord {
    Text PuzzleSessionID;
    // Ties the session to one ranking, so that the sessions in a start answer, which come as a
    // list, can be told apart.
    Text RankingID;
    DESCRIBED(PuzzleSessionRecord);
};

struct GetCompetitionPuzzleStartResponse : ResponseBase {
    List<PuzzleSessionRecord> PuzzleSessionRecords;
    DESCRIBED(GetCompetitionPuzzleStartResponse);
};

struct PostCompetitionPuzzleFinishRequest {
    Text PuzzleSessionID;
    Text RankingID;
    int32_t Score = 0;
    int32_t StageID = 0;
    DESCRIBED(PostCompetitionPuzzleFinishRequest);
};

struct CompetitionUserRecord {
    Text ActivityData;
    // The record has no name of its own. This ID is the value it shares with the entries of
    // CompetitionRankingMatchingUsers, where the name is.
    Text FriendID;
    int32_t RirePower = 0;
    int32_t Score = 0;
    int32_t UpdatedAt = 0;
    void AfterRead();
    DESCRIBED(CompetitionUserRecord);
};

struct PostCompetitionPuzzleFinishResponse : ResponseBase {
    // The same type of records as in GetCompetitionRankingResponse, so one function can take the
    // ranking from either answer. The rewards and RankingCount are missing here.
    List<CompetitionUserRecord> RankingRecords;
    DESCRIBED(PostCompetitionPuzzleFinishResponse);
};

struct PostCompetitionRankingFinishRequest {
    Text RankingID;
    DESCRIBED(PostCompetitionRankingFinishRequest);
};

struct CompetitionItemSet {
    int32_t ItemID = 0;
    int32_t ItemNum = 0;
    DESCRIBED(CompetitionItemSet);
};

struct CompetitionRankingRewards {
    // One entry holds all items for its Rank: a rank that gives three kinds of items is one entry
    // with three elements here, not three entries.
    List<CompetitionItemSet> ItemSet;
    int32_t Rank = 0;
    DESCRIBED(CompetitionRankingRewards);
};

struct GetCompetitionRankingResponse : ResponseBase {
    List<tavro_App_API::CompetitionRankingRewards> CompetitionRankingRewards;
    int32_t RankingCount = 0;
    List<CompetitionUserRecord> RankingRecords;
    DESCRIBED(GetCompetitionRankingResponse);
};

struct GetCompetitionRankingRewardResponse : ResponseBase {
    List<CompetitionItemSet> Reward;
    DESCRIBED(GetCompetitionRankingRewardResponse);
};

struct PostMasterRankingMatchingRequest {
    int32_t MasterRankingCount = 0;
    Text MasterRankingID;
    DESCRIBED(PostMasterRankingMatchingRequest);
};

struct MasterRankingMatchingUser {
    Text FriendID;
    Text Name;
    void AfterRead();
    DESCRIBED(MasterRankingMatchingUser);
};

struct PostMasterRankingMatchingResponse : ResponseBase {
    int32_t BufferedAt = 0;
    int32_t InvalidAt = 0;
    List<MasterRankingMatchingUser> MasterRankingMatchingUsers;
    int32_t ValidAt = 0;
    DESCRIBED(PostMasterRankingMatchingResponse);
};

struct MasterUserRecord {
    Text ActivityData;
    Text FriendID;
    int32_t RirePower = 0;
    int32_t Score = 0;
    int32_t UpdatedAt = 0;
    void AfterRead();
    DESCRIBED(MasterUserRecord);
};

struct GetMasterRankingResponse : ResponseBase {
    List<MasterUserRecord> RankingRecords;
    DESCRIBED(GetMasterRankingResponse);
};

struct GetMasterQuestPuzzleStartResponse : ResponseBase {
    // A single session instead of the list that competitions get. It is held through Shared rather
    // than by value, so check that it is set before reading its ID. The namespace is needed
    // because the member hides the type of the same name.
    Shared<tavro_App_API::PuzzleSessionRecord> PuzzleSessionRecord;
    DESCRIBED(GetMasterQuestPuzzleStartResponse);
};

struct PostMasterQuestPuzzleFinishRequest {
    int32_t MasterRankingCount = 0;
    Text MasterRankingID;
    Text PuzzleSessionID;
    int32_t Score = 0;
    int32_t StageID = 0;
    DESCRIBED(PostMasterQuestPuzzleFinishRequest);
};

struct GetRaidPuzzleStartResponse : ResponseBase {
    Text PuzzleSessionID;
    DESCRIBED(GetRaidPuzzleStartResponse);
};

struct PostRaidPuzzleFinishRequest {
    Text PuzzleSessionID;
    Text RaidID;
    int32_t Score = 0;
    // A text here, while the finish requests of competitions and of the master quest have StageID
    // as an int32_t. Code that has the stage as a number must convert it for raids.
    Text StageID;
    DESCRIBED(PostRaidPuzzleFinishRequest);
};

struct PostRaidDoubleUpRequest {
    // The request carries the same four values as PostRaidPuzzleFinishRequest, so the ID of the
    // session is still needed after the finish request has been built.
    Text PuzzleSessionID;
    Text RaidID;
    Text StageID;
    int32_t Score = 0;
    DESCRIBED(PostRaidDoubleUpRequest);
};

struct PostRaidHeartRequest {
    Text FriendID;
    Text RaidID;
    DESCRIBED(PostRaidHeartRequest);
};

struct PostRaidStatusRequest {
    Text RaidID;
    // 64 bits wide, so it isn't bound by the int32_t limit of 2147483647 that applies to UpdatedAt
    // in the ranking records.
    int64_t StatusUnixtime = 0;
    DESCRIBED(PostRaidStatusRequest);
};

struct RaidStatusFriendInfo {
    Text MewkinData;
    Text FriendID;
    bool IsSendHeart = false;
    Text Name;
    int32_t Score = 0;
    void AfterRead();
    DESCRIBED(RaidStatusFriendInfo);
};

struct PostRaidStatusResponse : ResponseBase {
    List<RaidStatusFriendInfo> FriendList;
    DESCRIBED(PostRaidStatusResponse);
};

struct PostRaidTeamEditRequest {
    Text RaidID;
    DESCRIBED(PostRaidTeamEditRequest);
};

// Has the same fields as RaidStatusFriendInfo but is a separate type, so a record of one can't be
// assigned to the other without copying the fields.
struct RaidTeamEditFriendInfo {
    Text MewkinData;
    Text FriendID;
    bool IsSendHeart = false;
    Text Name;
    int32_t Score = 0;
    void AfterRead();
    DESCRIBED(RaidTeamEditFriendInfo);
};

struct PostRaidTeamEditResponse : ResponseBase {
    List<RaidTeamEditFriendInfo> UserList;
    DESCRIBED(PostRaidTeamEditResponse);
};

struct SearchEventUserInfo {
    Text MewkinData;
    int32_t AppVersion = 0;
    Text FriendID;
    Text Name;
    int32_t RirePower = 0;
    void AfterRead();
    DESCRIBED(SearchEventUserInfo);
};

struct UnexploredInfo {
    int32_t FriendDigCount = 0;
    int32_t SelfDigCount = 0;
    int32_t UnexploredID = 0;
    // The users are cleaned one by one in SearchEventUserInfo::AfterRead. The struct around them
    // has no AfterRead, so its counts stay as received.
    List<SearchEventUserInfo> UserInfo;
    DESCRIBED(UnexploredInfo);
};

struct GetSearchEventStatusResponse : ResponseBase {
    List<UnexploredInfo> Unexplored;
    DESCRIBED(GetSearchEventStatusResponse);
};

struct PostSearchEventDigRequest {
    int32_t Count = 0;
    Text EventID;
    int32_t UnexploredID = 0;
    DESCRIBED(PostSearchEventDigRequest);
};

struct PostSearchEventDigResponse : ResponseBase {
    int32_t SelfDigCount = 0;
    DESCRIBED(PostSearchEventDigResponse);
};

// The part of UnexploredInfo that can be sent back to the server: the ID and both counts, without
// the users.
struct RestoreUnexplored {
    int32_t FriendDigCount = 0;
    int32_t SelfDigCount = 0;
    int32_t UnexploredID = 0;
    DESCRIBED(RestoreUnexplored);
};

struct PutSearchEventStatusRequest {
    Text EventID;
    int32_t LatestUnexploredID = 0;
    List<RestoreUnexplored> RestoreUnexploredSlice;
    DESCRIBED(PutSearchEventStatusRequest);
};

struct PutVoteSingleRequest {
    int32_t Amount = 0;
    Text EventID;
    int32_t VoteID = 0;
    DESCRIBED(PutVoteSingleRequest);
};

struct PutDebugCompetitionResetRequest {
    Text RankingID;
    DESCRIBED(PutDebugCompetitionResetRequest);
};

struct PutDebugSearchEventResetRequest {
    Text EventID;
    DESCRIBED(PutDebugSearchEventResetRequest);
};

} // namespace tavro_App_API
