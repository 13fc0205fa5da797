/*
 * Answers whether a ranking can be entered, played or evaluated, and keeps the won stages that
 * still have to be reported. The checks of time come from IEventSave, and completed matching is
 * required on top of them. Wins are added to a list, copied out as server requests, and removed
 * one at a time by comparing them with the request. The same list feeds HasScored, so a win counts
 * before the server has confirmed it.
 */
#include "save/events/EventRankingSave.h"

#include "assets/AssetHooks.h"
#include "core/DateTimeUtil.h"
#include "design/companions/VisitMyMewkinData.h"
#include "save/TimeMarks.h"
#include "server/records/ContestRecords.h"

namespace Data::User {

DESCRIBE(EventRankingSave::Rival, FIELD(FriendID), FIELD(Name), FIELD(BotType), FIELD(Score), FIELD(Rank),
         FIELD(UpdatedAt, Anytime), FIELD(UserMewkinData), FIELD(RibbonId), FIELD(RibbonLimitedAt, Anytime));
DESCRIBE(EventRankingSave::PostCompetitionPuzzleFinishRequest, FIELD(RankingID), FIELD(StageID), FIELD(Score),
         FIELD(PuzzleSessionID));
DESCRIBE(EventRankingSave::CompetitionItemSet, FIELD(ItemID), FIELD(ItemNum));
DESCRIBE(EventRankingSave::CompetitionRankingRewards, FIELD(Rank), FIELD(ItemSet));

EventRankingSave::Rival::Rival() : UserMewkinData(New<VisitMyMewkinData>()) {}

bool EventRankingSave::IsOpen() const { return IEventSave::IsOpen() && Has(FlagBit::MatchingComplete); }
bool EventRankingSave::IsPlayEnable() const { return IEventSave::IsPlayEnable() && Has(FlagBit::MatchingComplete); }
// The end of play already belongs to the buffer: at InValidAt itself this is true.
bool EventRankingSave::IsBuffer() const { return IsOpen() && DateTimeUtil::NowSeconds() >= InValidAt; }

// Flags alone decide here. The time isn't checked, so this can be true while the ranking is still
// running.
bool EventRankingSave::HasResult() const {
    return Has(FlagBit::WatchedStartPopup) && Has(FlagBit::MatchingComplete) && !Has(FlagBit::WatchedRewardPopup);
}
bool EventRankingSave::HasScored(const Text& friendId) const {
    return GetUserScore(friendId) > 0 ||
           CompetitionPuzzleFinishRequestList.Find([](const auto& post) { return post.Score > 0; });
}

void EventRankingSave::AddPlays(int32_t& count, int32_t add) const {
    if (!AssetHooks::IsOffline() && IsPlayEnable()) count += add;
}

void EventRankingSave::AddCompetitionPuzzleFinishRequestList(
    const tavro_App_API::PostCompetitionPuzzleFinishRequest& req) {
    CompetitionPuzzleFinishRequestList.Add({req.RankingID, req.StageID, req.Score, req.PuzzleSessionID});
}

List<tavro_App_API::PostCompetitionPuzzleFinishRequest> EventRankingSave::GetCompetitionPuzzleFinishRequestList()
    const {
    auto requests = List<tavro_App_API::PostCompetitionPuzzleFinishRequest>::Empty();
    for (const PostCompetitionPuzzleFinishRequest& post : CompetitionPuzzleFinishRequestList)
        requests.Add({.PuzzleSessionID = post.PuzzleSessionID,
                      .RankingID = post.RankingID,
                      .Score = post.Score,
                      .StageID = post.StageID});
    return requests;
}

bool EventRankingSave::RemoveMasterQuestPuzzleFinishRequestList(
    const tavro_App_API::PostCompetitionPuzzleFinishRequest& req) {
    // Removes one entry per call. Two wins of the same stage with equal scores and empty session
    // ids look alike, and an accepted request must take away just one of them.
    for (int i = 0; i < CompetitionPuzzleFinishRequestList.Count(); ++i) {
        const PostCompetitionPuzzleFinishRequest& post = CompetitionPuzzleFinishRequestList[i];
        // Compares all fields, since session ids may be empty.
        if (post.PuzzleSessionID != req.PuzzleSessionID || post.RankingID != req.RankingID ||
            post.StageID != req.StageID || post.Score != req.Score)
            continue;
        // The index and the reference in post can't be relied on after the removal, so the loop
        // ends here.
        CompetitionPuzzleFinishRequestList.RemoveAt(i);
        return true;
    }
    return false;
}

} // namespace Data::User
