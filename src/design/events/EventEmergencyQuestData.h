#pragma once

#include "core/Prelude.h"

// The design of an event in which a monster appears after some won stages and stays for a time.
struct EventEmergencyQuestData {
    struct EventBaseData {
        int32_t DataId = 0;
        Text PuzzleStartAnimation;
        Text PuzzleStartBGM;
        List<Text> PuzzleBGM; // one of them plays
        // Seconds.
        int32_t MomentSpawnTime = 0; // that must be left of the event for a monster to appear
        int32_t MonsterLostTime = 0; // for which it stays
        int32_t LinqScheduleID = 0;  // the event for which these stages count too; below 0 for whichever runs
        bool CountsFor(int64_t schedule) const { return LinqScheduleID < 0 || LinqScheduleID == schedule; }
        DESCRIBED(EventBaseData);
    };
    struct PlayerRankSettingData {
        int32_t Move = 0; // more moves
        DESCRIBED(PlayerRankSettingData);
    };
    struct EventStageData {
        int32_t AppearCount = 0; // after so many won stages
        int32_t StageID = 0;
        List<Shared<PlayerRankSettingData>> PlayerRank; // by rank
        DESCRIBED(EventStageData);
    };
    // The stages at which players have a rank.
    struct PlayerRankData {
        int32_t Rank = 0;
        int32_t Min = 0;
        int32_t Max = 0; // included
        DESCRIBED(PlayerRankData);
    };

    Shared<EventBaseData> BaseData;
    List<Shared<EventStageData>> StageDataList;
    List<Shared<PlayerRankData>> PlayerRankDataList;

    // The monsters come round again after the last. None when the event has none.
    Shared<EventStageData> GetStageData(int32_t index) const;
    int32_t GetUserRank(int32_t playerLevel) const; // the place in the list; 0 for levels outside
    DESCRIBED(EventEmergencyQuestData);
};
