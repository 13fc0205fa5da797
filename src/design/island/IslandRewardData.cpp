/*
 * Describes the table of presents and finds one by the id that a step's event carries as its
 * parameter; the text shown with it is resolved from progresstextkey when requested.
 */
#include "design/island/IslandRewardData.h"

#include "core/hooks/TextHooks.h"
#include "core/master/RowLookUp.h"

DESCRIBE(IslandRewardData::ItemData, FIELD(itemid), FIELD(itemnum));
DESCRIBE(IslandRewardData::RewardData, FIELD(id), FIELD(progresstextkey), FIELD(itemlist));
DESCRIBE(IslandRewardData, FIELD(version), FIELD(rewardlist));

Text IslandRewardData::RewardData::LocalizeProgressText() const { return TextHooks::GetWording(progresstextkey); }

Shared<IslandRewardData::RewardData> IslandRewardData::GetRewardData(int32_t id) const {
    return Data::Master::FindBy(&RewardData::id, rewardlist, id);
}
