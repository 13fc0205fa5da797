#pragma once

#include "core/Prelude.h"

// The design of an event in which monsters appear after some won stages, and stay for a limited time.
struct EventEmergencyQuestData {
    struct EventBaseData {
        int32_t DataId = 0;
        Text PuzzleStartAnimation; // not used
        Text PuzzleStartBGM;
        List<Text> PuzzleBGM; // one is chosen at random
        // Times in seconds.
        int32_t MomentSpawnTime = 0; // a monster appears only if the event lasts at least this much longer
        int32_t MonsterLostTime = 0; // how long the monster stays
        // Schedule id of another event that these stages also count for; below 0 for any event.
        int32_t LinqScheduleID = 0;
        bool CountsFor(int64_t schedule) const { return LinqScheduleID < 0 || LinqScheduleID == schedule; }
        DESCRIBED(EventBaseData);
    };
    struct PlayerRankSettingData {
        int32_t Move = 0; // additional moves
        DESCRIBED(PlayerRankSettingData);
    };
    struct EventStageData {
        int32_t AppearCount = 0; // number of won stages after which it appears
        int32_t StageID = 0;
        List<Shared<PlayerRankSettingData>> PlayerRank; // by rank
        DESCRIBED(EventStageData);
    };
    // A player's rank, by their level.
    struct PlayerRankData {
        int32_t Rank = 0; // not used
        int32_t Min = 0;
        int32_t Max = 0; // inclusive
        DESCRIBED(PlayerRankData);
    };

    Shared<EventBaseData> BaseData;
    List<Shared<EventStageData>> StageDataList;
    List<Shared<PlayerRankData>> PlayerRankDataList;

    // Returns the stage for the monster with this index. After the last monster, the first one follows. Returns null if
    // there are no monsters.
    Shared<EventStageData> GetStageData(int32_t index) const;
    int32_t GetUserRank(int32_t playerLevel) const; // returns the rank's index, or 0 if no rank includes this level
    DESCRIBED(EventEmergencyQuestData);
};
