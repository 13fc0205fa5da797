/*
 * Describes the event's records, picks the stage for a monster and turns a player's level into a
 * rank index. That index is a position in PlayerRankDataList, not the Rank field.
 */
#include "design/events/EventEmergencyQuestData.h"

DESCRIBE(EventEmergencyQuestData::EventBaseData, FIELD(DataId), FIELD(PuzzleStartAnimation), FIELD(PuzzleStartBGM),
         FIELD(PuzzleBGM), FIELD(MomentSpawnTime), FIELD(MonsterLostTime), FIELD(LinqScheduleID));
DESCRIBE(EventEmergencyQuestData::PlayerRankSettingData, FIELD(Move));
DESCRIBE(EventEmergencyQuestData::EventStageData, FIELD(AppearCount), FIELD(StageID), FIELD(PlayerRank));
DESCRIBE(EventEmergencyQuestData::PlayerRankData, FIELD(Rank), FIELD(Min), FIELD(Max));
DESCRIBE(EventEmergencyQuestData, FIELD(BaseData), FIELD(StageDataList), FIELD(PlayerRankDataList));

// The test for an empty list must come first, as a remainder by 0 is undefined. With 3 stages,
// index 4 gives 4 % 3 = 1, the second stage. The index must not be negative.
Shared<EventEmergencyQuestData::EventStageData> EventEmergencyQuestData::GetStageData(int32_t index) const {
    return StageDataList.IsEmpty() ? nullptr : StageDataList[index % StageDataList.Count()];
}

// The first band that includes the level counts. With bands 1 to 10 and 11 to 20, level 11 gives
// 1, while level 25 gives 0, just as level 5 does.
int32_t EventEmergencyQuestData::GetUserRank(int32_t playerLevel) const {
    for (int32_t rank = 0; rank < PlayerRankDataList.Count(); ++rank) {
        const PlayerRankData& band = *PlayerRankDataList[rank];
        if (band.Min <= playerLevel && playerLevel <= band.Max) return rank;
    }
    return 0;
}
