/*
 * Adds the list of material items to the inherited season pass.
 */
#include "design/events/EventSeasonPassNSData.h"

DESCRIBE(EventSeasonPassNSData::EventMaterialItemDataModel, FIELD(ItemId));
DESCRIBE(EventSeasonPassNSData, FIELD(EventMaterialItemList), BASE(EventSeasonPassESData));
