#pragma once

#include "save/events/EventSpRankingSave.h"
#include "save/player/Player.h"

namespace tavro_App_API {
struct PostMasterQuestPuzzleFinishRequest;
}

namespace Data::User {

// A player in the same ranking.
struct Player::MasterRankingMatchingUser : EventSpRankingSave::CompetitionRankingMatchingUsers {
    DESCRIBED(MasterRankingMatchingUser);
};

// A won stage that the server doesn't know yet.
struct Player::PostMasterQuestPuzzleFinishRequest {
    Text MasterRankingID;
    int32_t MasterRankingCount = 0;
    int32_t StageID = 0;
    int32_t Score = 0;
    Text PuzzleSessionID;
    DESCRIBED(PostMasterQuestPuzzleFinishRequest);
};

// The master quest: the player plays won stages again, and competes with a few other players in a ranking. The server
// sets its periods. Times are Unix seconds.
class Player::MasterQuestData {
public:
    // Bits of Flags.
    ENUM(FlagBit, uint8_t, ScheduleSetting = 1, WatchedStartPopup = 2, MatchingComplete = 4, MatchingDataSet = 8,
         WatchedRewardPopup = 16, PuzzleStageSet = 32, reserve6 = 64, reserve7 = 128);

    Text CurrentMasterQuestVersion;
    int32_t MasterQuestCount = 0;      // periods since the last reset
    int32_t MasterQuestTotalCount = 0; // periods in which the player has taken part
    int32_t RewardGroup = 0;
    int32_t MaxStageID = 0; // the highest stage number that can be chosen
    // Play ends at InvalidAt, and the results at BufferedAt.
    int32_t ValidAt = 0;
    int32_t InvalidAt = 0;
    int32_t BufferedAt = 0;
    int32_t CurrentMasterQuestID = 0; // from 0; the screen shows one more
    int32_t LastMasterQuestID = 0;    // the quest for which plays and losses are counted
    int32_t CurrentMasterQuestTableIndex = 0;
    int32_t PrevMasterQuestStageID = 0;
    int32_t TotalPlayNum = 0;
    int32_t StatsPlayCount = 0;
    int32_t LosePlayCount = 0;
    int32_t PlayCount = 0;
    // Stages played while the ranking is running.
    int32_t CurrentRankingMasterPlayNum = 0;
    int32_t CurrentRankingNormalPlayNum = 0;
    int32_t CurrentRankingOtherPlayNum = 0;
    int32_t CurrentRankingMasterClearNum = 0;
    uint8_t Flags = 0;                                                 // a combination of FlagBit
    List<int32_t> MasterQuestStageIdDataList = List<int32_t>::Empty(); // in order of play
    int64_t GetMasterRankingRequestLastTime = 0;
    List<Shared<MasterRankingMatchingUser>> MasterRankingMatchingUserList =
        List<Shared<MasterRankingMatchingUser>>::Empty(); // including the player
    List<PostMasterQuestPuzzleFinishRequest> MasterQuestPuzzleFinishRequestList =
        List<PostMasterQuestPuzzleFinishRequest>::Empty();

    bool IsOn(FlagBit flag) const { return (Flags & static_cast<uint8_t>(flag)) != 0; }
    void Set(FlagBit flag, bool value);

    // Draws the stages to play: after each four plain ones, one that gives materials of the island, so that every fifth
    // quest does. Also resets its prize, and saves the items.
    void SetupMasterQuestDataList();
    int32_t StageAt(int32_t index) const; // returns the first one for an invalid index, and 0 without stages
    void SetNextStage();                  // call it after a win; the first stage follows the last

    Shared<MasterRankingMatchingUser> GetUserData(const Text& friendId) const; // or null
    int32_t GetUserScore(const Text& friendId) const;
    bool HasScored(const Text& friendId) const; // includes wins that the server doesn't know yet
    // Sorts by score; equal scores by who had it first. Updates the ranks.
    void MasterRankingMatchingUserListSort();

    // Won stages stay in this list until the server has accepted them.
    void AddMasterQuestPuzzleFinishRequestList(const tavro_App_API::PostMasterQuestPuzzleFinishRequest& req);
    bool RemoveMasterQuestPuzzleFinishRequestList(const tavro_App_API::PostMasterQuestPuzzleFinishRequest& req);
    List<tavro_App_API::PostMasterQuestPuzzleFinishRequest> GetMasterQuestPuzzleFinishRequestList() const;

    bool IsInPeriod() const; // true while the ranking is running
    // These return the remaining seconds, at least 1 before the end.
    int64_t GetBufferedRemainTime() const;
    int64_t GetInvalidRemainTime() const;
    // These only count while the ranking is running, and online.
    void AddCurrentRankingMasterPlayNum(int32_t add) { AddPlays(CurrentRankingMasterPlayNum, add); }
    void AddCurrentRankingNormalPlayNum(int32_t add) { AddPlays(CurrentRankingNormalPlayNum, add); }
    void AddCurrentRankingOtherPlayNum(int32_t add) { AddPlays(CurrentRankingOtherPlayNum, add); }

    void AfterRead();

private:
    void AddPlays(int32_t& count, int32_t add) const;

    DESCRIBED(MasterQuestData);
};

} // namespace Data::User
