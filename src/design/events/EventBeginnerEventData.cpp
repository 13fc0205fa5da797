/*
 * Describes the fields of the event and its nested records, and answers look-ups on them. Both
 * stage look-ups pass StageDataList and the index to EventStages, so an index means the same stage
 * in each. The detail text is fetched by the key in BaseData.
 */
#include "design/events/EventBeginnerEventData.h"

#include "core/hooks/TextHooks.h"
#include "design/events/EventStages.h"

DESCRIBE(EventBeginnerEventData::EventBaseData, FIELD(DataId), FIELD(TitleWordingKey), FIELD(DetailWordingKey),
         FIELD(StartStoryId), FIELD(EndStoryId), FIELD(AvatarWaitAnimationName), FIELD(BGM), FIELD(PuzzleBGM),
         FIELD(IsConversionItem), FIELD(MinUnlockedPuzzleStage), FIELD(MaxUnlockedPuzzleStage));
// RewardTableId is described as "TableId", so this text must stay as it is if the member is
// renamed. The reward tables spell their own id TableID.
DESCRIBE(EventBeginnerEventData::EventRewardData, FIELD(PassLevel), FIELD_AS(RewardTableId, "TableId"),
         FIELD(IsHighest));
DESCRIBE(EventBeginnerEventData::EventStageData, FIELD(StageID), FIELD(Move), FIELD(StageTitle));
DESCRIBE(EventBeginnerEventData::EventItemData, FIELD(ItemID), FIELD(ItemNum));
DESCRIBE(EventBeginnerEventData::EventRewardTableData, FIELD(TableID), FIELD(EventItemDataList));
DESCRIBE(EventBeginnerEventData, FIELD(BaseData), FIELD(RewardDataList), FIELD(StageDataList),
         FIELD(RewardTableDataList));

Shared<EventBeginnerEventData::EventStageData> EventBeginnerEventData::GetStageData(int32_t index) const {
    return EventStages::Get(StageDataList, index);
}

int32_t EventBeginnerEventData::GetStageId(int32_t index) const { return EventStages::GetId(StageDataList, index); }

// BaseData is used without a test, so it must not be set to null.
Text EventBeginnerEventData::GetDetailMessage() const { return TextHooks::GetWording(BaseData->DetailWordingKey); }
