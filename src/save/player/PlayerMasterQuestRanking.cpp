/*
 * Answers questions about the users in the ranking and keeps the queue of won stages that the
 * server must still accept. The queue is saved in a struct of its own, so wins are copied from the
 * server's request type when they are added and back into it when they are to be sent. HasScored
 * looks at both the ranking list and the queue, so a win counts before the server has confirmed
 * it.
 */
#include "assets/AssetHooks.h"
#include "save/player/PlayerMasterQuestData.h"
#include "server/records/ContestRecords.h"

// The ranking of the master quest, and the won stages that the server must be told.
namespace Data::User {

Shared<Player::MasterRankingMatchingUser> Player::MasterQuestData::GetUserData(const Text& friendId) const {
    const auto* user = MasterRankingMatchingUserList.Find([&](const auto& user) { return user->FriendID == friendId; });
    return user ? *user : nullptr;
}

int32_t Player::MasterQuestData::GetUserScore(const Text& friendId) const {
    const auto user = GetUserData(friendId);
    // A user who isn't in the list gives 0, just like one who has no points yet.
    return user ? user->Score : 0;
}

bool Player::MasterQuestData::HasScored(const Text& friendId) const {
    // A queued win counts only with the current version and period, so one left from an earlier
    // ranking has no effect here.
    return GetUserScore(friendId) > 0 || MasterQuestPuzzleFinishRequestList.Find([this](const auto& post) {
        return post.Score > 0 && post.MasterRankingID == CurrentMasterQuestVersion &&
               post.MasterRankingCount == MasterQuestCount;
    });
}

void Player::MasterQuestData::MasterRankingMatchingUserListSort() {
    EventRankingSave::SortByScore(MasterRankingMatchingUserList);
    int32_t rank = 0;
    // Users with equal scores still get different ranks, such as 1 and 2, because the rank is
    // simply the place in the sorted list.
    for (const auto& user : MasterRankingMatchingUserList) user->Rank = ++rank;
}

void Player::MasterQuestData::AddMasterQuestPuzzleFinishRequestList(
    const tavro_App_API::PostMasterQuestPuzzleFinishRequest& req) {
    MasterQuestPuzzleFinishRequestList.Add(
        {req.MasterRankingID, req.MasterRankingCount, req.StageID, req.Score, req.PuzzleSessionID});
}

bool Player::MasterQuestData::RemoveMasterQuestPuzzleFinishRequestList(
    const tavro_App_API::PostMasterQuestPuzzleFinishRequest& req) {
    // Removes at most one entry, so a win that was queued twice needs two calls.
    for (int i = 0; i < MasterQuestPuzzleFinishRequestList.Count(); ++i) {
        const PostMasterQuestPuzzleFinishRequest& post = MasterQuestPuzzleFinishRequestList[i];
        // Compares all fields, since session ids may be empty.
        if (post.PuzzleSessionID != req.PuzzleSessionID || post.MasterRankingID != req.MasterRankingID ||
            post.MasterRankingCount != req.MasterRankingCount || post.StageID != req.StageID || post.Score != req.Score)
            continue;
        MasterQuestPuzzleFinishRequestList.RemoveAt(i);
        return true;
    }
    return false;
}

List<tavro_App_API::PostMasterQuestPuzzleFinishRequest> Player::MasterQuestData::GetMasterQuestPuzzleFinishRequestList()
    const {
    // The result is a separate list, so a caller can remove accepted wins from the queue while
    // going through it.
    auto requests = List<tavro_App_API::PostMasterQuestPuzzleFinishRequest>::Empty();
    for (const PostMasterQuestPuzzleFinishRequest& post : MasterQuestPuzzleFinishRequestList)
        requests.Add({.MasterRankingCount = post.MasterRankingCount,
                      .MasterRankingID = post.MasterRankingID,
                      .PuzzleSessionID = post.PuzzleSessionID,
                      .Score = post.Score,
                      .StageID = post.StageID});
    return requests;
}

void Player::MasterQuestData::AddPlays(int32_t& count, int32_t add) const {
    // Plays outside these conditions are dropped and not added later. The count is a reference to
    // a field of this object, which is how a const method can change it.
    if (!AssetHooks::IsOffline() && IsOn(FlagBit::PuzzleStageSet) && IsInPeriod()) count += add;
}

} // namespace Data::User
