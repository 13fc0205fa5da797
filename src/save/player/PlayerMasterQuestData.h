#pragma once

#include "save/events/EventSpRankingSave.h"
#include "save/player/Player.h"

namespace tavro_App_API {
struct PostMasterQuestPuzzleFinishRequest;
}

namespace Data::User {

// A player with whom this one is compared in the ranking.
struct Player::MasterRankingMatchingUser : EventSpRankingSave::CompetitionRankingMatchingUsers {
    DESCRIBED(MasterRankingMatchingUser);
};

// A stage won, which the server has not been told yet.
struct Player::PostMasterQuestPuzzleFinishRequest {
    Text MasterRankingID;
    int32_t MasterRankingCount = 0;
    int32_t StageID = 0;
    int32_t Score = 0;
    Text PuzzleSessionID;
    DESCRIBED(PostMasterQuestPuzzleFinishRequest);
};

// The master quest: a row of cleared stages that the player plays again, for a ranking among a few players.
// Its periods come from the server; times are Unix seconds.
class Player::MasterQuestData {
public:
    // Masks.
    ENUM(FlagBit, uint8_t, ScheduleSetting = 1, WatchedStartPopup = 2, MatchingComplete = 4, MatchingDataSet = 8,
         WatchedRewardPopup = 16, PuzzleStageSet = 32, reserve6 = 64, reserve7 = 128);

    Text CurrentMasterQuestVersion;
    int32_t MasterQuestCount = 0;      // periods since the count was last reset
    int32_t MasterQuestTotalCount = 0; // periods that the player took part in
    int32_t RewardGroup = 0;
    int32_t MaxStageID = 0; // the highest stage number that may come
    // Play ends at InvalidAt, and the results stay until BufferedAt.
    int32_t ValidAt = 0;
    int32_t InvalidAt = 0;
    int32_t BufferedAt = 0;
    int32_t CurrentMasterQuestID = 0; // from 0; players see one more
    int32_t LastMasterQuestID = 0;    // the one that the counts of plays and losses are about
    int32_t CurrentMasterQuestTableIndex = 0;
    int32_t PrevMasterQuestStageID = 0;
    int32_t TotalPlayNum = 0;
    int32_t StatsPlayCount = 0;
    int32_t LosePlayCount = 0;
    int32_t PlayCount = 0;
    // What the player has played while the ranking runs.
    int32_t CurrentRankingMasterPlayNum = 0;
    int32_t CurrentRankingNormalPlayNum = 0;
    int32_t CurrentRankingOtherPlayNum = 0;
    int32_t CurrentRankingMasterClearNum = 0;
    uint8_t Flags = 0;                                                 // of FlagBit
    List<int32_t> MasterQuestStageIdDataList = List<int32_t>::Empty(); // in the order of play
    int64_t GetMasterRankingRequestLastTime = 0;
    List<Shared<MasterRankingMatchingUser>> MasterRankingMatchingUserList =
        List<Shared<MasterRankingMatchingUser>>::Empty(); // the player too
    List<PostMasterQuestPuzzleFinishRequest> MasterQuestPuzzleFinishRequestList =
        List<PostMasterQuestPuzzleFinishRequest>::Empty();

    bool IsOn(FlagBit flag) const { return (Flags & static_cast<uint8_t>(flag)) != 0; }
    void Set(FlagBit flag, bool value);

    // The row of stages to play: four that are plain, then one that gives materials of the island, so that these are
    // every fifth quest. Its prize is drawn anew too, and the section of the items saved.
    void SetupMasterQuestDataList();
    int32_t StageAt(int32_t index) const; // the first one for an index outside, 0 in an empty row
    void SetNextStage();                  // after a win; the first one follows the last

    Shared<MasterRankingMatchingUser> GetUserData(const Text& friendId) const; // or none
    int32_t GetUserScore(const Text& friendId) const;
    bool HasScored(const Text& friendId) const; // wins count of which the server has not heard yet
    // By their scores, and among equal ones by who was first. Their ranks follow.
    void MasterRankingMatchingUserListSort();

    // Stages won stay here until the server has taken them.
    void AddMasterQuestPuzzleFinishRequestList(const tavro_App_API::PostMasterQuestPuzzleFinishRequest& req);
    bool RemoveMasterQuestPuzzleFinishRequestList(const tavro_App_API::PostMasterQuestPuzzleFinishRequest& req);
    List<tavro_App_API::PostMasterQuestPuzzleFinishRequest> GetMasterQuestPuzzleFinishRequestList() const;

    bool IsInPeriod() const; // while the ranking can be played for
    // Seconds, the last one included.
    int64_t GetBufferedRemainTime() const;
    int64_t GetInvalidRemainTime() const;
    // Only in the period, and online.
    void AddCurrentRankingMasterPlayNum(int32_t add) { AddPlays(CurrentRankingMasterPlayNum, add); }
    void AddCurrentRankingNormalPlayNum(int32_t add) { AddPlays(CurrentRankingNormalPlayNum, add); }
    void AddCurrentRankingOtherPlayNum(int32_t add) { AddPlays(CurrentRankingOtherPlayNum, add); }

    void AfterRead();

private:
    void AddPlays(int32_t& count, int32_t add) const;

    DESCRIBED(MasterQuestData);
};

} // namespace Data::User
