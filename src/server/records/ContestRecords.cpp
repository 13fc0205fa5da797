/*
 * Lists the members of the records for competitions, master rankings, raids, search events and
 * votes, and cleans the records that describe other players. When such a record has been read, its
 * AfterRead passes it to CleanUp, which picks the fields to clean by their names at compile time.
 * Records that just contain a list of players need no AfterRead, because the elements clean
 * themselves. AfterRead is defined here rather than in the header, so code that includes the
 * header doesn't depend on FromPlayers.h.
 */
#include "server/records/ContestRecords.h"

#include "server/records/FromPlayers.h"

namespace tavro_App_API {

DESCRIBE(PostCompetitionRankingMatchingRequest, FIELD(RankingID));
// Describes a single user in spite of the plural. The list of users is the member of the same name
// in the response below.
DESCRIBE(CompetitionRankingMatchingUsers, FIELD(FriendID), FIELD(Name));
DESCRIBE(PostCompetitionRankingMatchingResponse, BASE(ResponseBase), FIELD(CompetitionRankingMatchingUsers),
         FIELD(RankingCount), FIELD(ScoreUpperLimit));
DESCRIBE(PutCompetitionRankingMatchingPartnerRequest, FIELD(FriendID), FIELD(RankingID));
DESCRIBE(PuzzleSessionRecord, FIELD(PuzzleSessionID), FIELD(RankingID));
DESCRIBE(GetCompetitionPuzzleStartResponse, BASE(ResponseBase), FIELD(PuzzleSessionRecords));
DESCRIBE(PostCompetitionPuzzleFinishRequest, FIELD(PuzzleSessionID), FIELD(RankingID), FIELD(Score), FIELD(StageID));
DESCRIBE(CompetitionUserRecord, FIELD(ActivityData), FIELD(FriendID), FIELD(RirePower), FIELD(Score), FIELD(UpdatedAt));
DESCRIBE(PostCompetitionPuzzleFinishResponse, BASE(ResponseBase), FIELD(RankingRecords));
DESCRIBE(PostCompetitionRankingFinishRequest, FIELD(RankingID));
DESCRIBE(CompetitionItemSet, FIELD(ItemID), FIELD(ItemNum));
DESCRIBE(CompetitionRankingRewards, FIELD(ItemSet), FIELD(Rank));
DESCRIBE(GetCompetitionRankingResponse, BASE(ResponseBase), FIELD(CompetitionRankingRewards), FIELD(RankingCount),
         FIELD(RankingRecords));
DESCRIBE(GetCompetitionRankingRewardResponse, BASE(ResponseBase), FIELD(Reward));
DESCRIBE(PostMasterRankingMatchingRequest, FIELD(MasterRankingCount), FIELD(MasterRankingID));
DESCRIBE(MasterRankingMatchingUser, FIELD(FriendID), FIELD(Name));
DESCRIBE(PostMasterRankingMatchingResponse, BASE(ResponseBase), FIELD(BufferedAt), FIELD(InvalidAt),
         FIELD(MasterRankingMatchingUsers), FIELD(ValidAt));
// Has the same fields as CompetitionUserRecord but is a type of its own, so a field that both
// rankings need has to be added twice.
DESCRIBE(MasterUserRecord, FIELD(ActivityData), FIELD(FriendID), FIELD(RirePower), FIELD(Score), FIELD(UpdatedAt));
DESCRIBE(GetMasterRankingResponse, BASE(ResponseBase), FIELD(RankingRecords));
DESCRIBE(GetMasterQuestPuzzleStartResponse, BASE(ResponseBase), FIELD(PuzzleSessionRecord));
DESCRIBE(PostMasterQuestPuzzleFinishRequest, FIELD(MasterRankingCount), FIELD(MasterRankingID), FIELD(PuzzleSessionID),
         FIELD(Score), FIELD(StageID));
DESCRIBE(GetRaidPuzzleStartResponse, BASE(ResponseBase), FIELD(PuzzleSessionID));
DESCRIBE(PostRaidPuzzleFinishRequest, FIELD(PuzzleSessionID), FIELD(RaidID), FIELD(Score), FIELD(StageID));
DESCRIBE(PostRaidDoubleUpRequest, FIELD(PuzzleSessionID), FIELD(RaidID), FIELD(StageID), FIELD(Score));
DESCRIBE(PostRaidHeartRequest, FIELD(FriendID), FIELD(RaidID));
DESCRIBE(PostRaidStatusRequest, FIELD(RaidID), FIELD(StatusUnixtime));
DESCRIBE(RaidStatusFriendInfo, FIELD(MewkinData), FIELD(FriendID), FIELD(IsSendHeart), FIELD(Name), FIELD(Score));
DESCRIBE(PostRaidStatusResponse, BASE(ResponseBase), FIELD(FriendList));
DESCRIBE(PostRaidTeamEditRequest, FIELD(RaidID));
DESCRIBE(RaidTeamEditFriendInfo, FIELD(MewkinData), FIELD(FriendID), FIELD(IsSendHeart), FIELD(Name), FIELD(Score));
DESCRIBE(PostRaidTeamEditResponse, BASE(ResponseBase), FIELD(UserList));
DESCRIBE(SearchEventUserInfo, FIELD(MewkinData), FIELD(AppVersion), FIELD(FriendID), FIELD(Name), FIELD(RirePower));
DESCRIBE(UnexploredInfo, FIELD(FriendDigCount), FIELD(SelfDigCount), FIELD(UnexploredID), FIELD(UserInfo));
DESCRIBE(GetSearchEventStatusResponse, BASE(ResponseBase), FIELD(Unexplored));
DESCRIBE(PostSearchEventDigRequest, FIELD(Count), FIELD(EventID), FIELD(UnexploredID));
DESCRIBE(PostSearchEventDigResponse, BASE(ResponseBase), FIELD(SelfDigCount));
DESCRIBE(RestoreUnexplored, FIELD(FriendDigCount), FIELD(SelfDigCount), FIELD(UnexploredID));
DESCRIBE(PutSearchEventStatusRequest, FIELD(EventID), FIELD(LatestUnexploredID), FIELD(RestoreUnexploredSlice));
DESCRIBE(PutVoteSingleRequest, FIELD(Amount), FIELD(EventID), FIELD(VoteID));
DESCRIBE(PutDebugCompetitionResetRequest, FIELD(RankingID));
DESCRIBE(PutDebugSearchEventResetRequest, FIELD(EventID));

// CleanUp finds Name here and leaves FriendID alone. Renaming Name to something that CleanUp
// doesn't know would still compile, but the text would no longer be cleaned, since an unmet
// requires just skips the step.
void CompetitionRankingMatchingUsers::AfterRead() { CleanUp(*this); }
// Cleans ActivityData, RirePower and Score. A Score of -20 becomes 0, while UpdatedAt keeps the
// value that was read.
void CompetitionUserRecord::AfterRead() { CleanUp(*this); }
void MasterRankingMatchingUser::AfterRead() { CleanUp(*this); }
void MasterUserRecord::AfterRead() { CleanUp(*this); }
// Cleans Name, MewkinData and Score. CleanUpNumber takes an int32_t&, so widening Score to int64_t
// would stop this from compiling.
void RaidStatusFriendInfo::AfterRead() { CleanUp(*this); }
void RaidTeamEditFriendInfo::AfterRead() { CleanUp(*this); }
// Cleans Name, MewkinData and RirePower, but not AppVersion, for which CleanUp has no step.
void SearchEventUserInfo::AfterRead() { CleanUp(*this); }

} // namespace tavro_App_API
