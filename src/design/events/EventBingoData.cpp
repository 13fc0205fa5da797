/*
 * Describes the records of a bingo event and looks up its stages by index. Both look-ups pass
 * StageDataList to EventStages, one for the whole record and one for its id, so an index means the
 * same stage in each.
 */
#include "design/events/EventBingoData.h"

#include "design/events/EventStages.h"

DESCRIBE(EventBingoData::EventBingoBaseData, FIELD(DataId), FIELD(TitleWordingKey), FIELD(DetailWordingKey),
         FIELD(StartStoryId), FIELD(EndStoryId), FIELD(SecondStartStoryId), FIELD(SecondEndStoryId),
         FIELD(AvatarWaitAnimationName), FIELD(BingoBGM), FIELD(BingoPuzzleBGM), FIELD(IsConversionItem));
DESCRIBE(EventBingoData::EventBingoRewardData, FIELD(BingoNum), FIELD(RewardTableId));
DESCRIBE(EventBingoData::EventBingoStageData, FIELD(StageID), FIELD(ChanceStage), FIELD(Move));
DESCRIBE(EventBingoData::EventBingoItemData, FIELD(ItemID), FIELD(ItemNum));
// The reward rows hold no items themselves. They carry a RewardTableId, while the lists of items
// are in the tables with a TableID.
DESCRIBE(EventBingoData::EventBingoRewardTableData, FIELD(TableID), FIELD(EventBingoItemDataList));
DESCRIBE(EventBingoData::EventBingoSpaceRewardLotteryData, FIELD(ItemID), FIELD(ItemNum), FIELD(Rate));
DESCRIBE(EventBingoData, FIELD(BaseData), FIELD(RewardDataList), FIELD(StageDataList), FIELD(RewardTableDataList),
         FIELD(SpaceRewardLotteryDataList));

Shared<EventBingoData::EventBingoStageData> EventBingoData::GetStageData(int32_t index) const {
    return EventStages::Get(StageDataList, index);
}

int32_t EventBingoData::GetStageId(int32_t index) const { return EventStages::GetId(StageDataList, index); }
