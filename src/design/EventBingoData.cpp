/*
 * Describes the bingo design and the entries of its lottery.
 */
#include "design/EventBingoData.h"

DESCRIBE(EventBingoData::EventBingoSpaceRewardLotteryData, FIELD(ItemID), FIELD(ItemNum), FIELD(Rate));
DESCRIBE(EventBingoData, FIELD(SpaceRewardLotteryDataList));
