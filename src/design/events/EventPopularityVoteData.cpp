/*
 * Describes the vote's base data and its voting items. The data calls an item's id Idx, so that
 * field is mapped by name.
 */
#include "design/events/EventPopularityVoteData.h"

DESCRIBE(EventPopularityVoteData::BaseDataModel, FIELD(DataId), FIELD(TitleWordingKey), FIELD(DetailWordingKey),
         FIELD(MaxVoteCount), FIELD(VoteItemID), FIELD(IsMission), FIELD(MissionPresentCount), FIELD(InfomationID));
DESCRIBE(EventPopularityVoteData::VotingItemModel, FIELD_AS(Id, "Idx"), FIELD(ItemID), FIELD(DisplayNum));
DESCRIBE(EventPopularityVoteData, FIELD(BaseData), FIELD(VotingItemDataList));
