/*
 * Describes the fields of the expedition table and of its three kinds of rows: normal rewards,
 * point items and point item stocks.
 */
#include "design/companions/ExpeditionData.h"

DESCRIBE(ExpeditionData::NormalReward, FIELD(id), FIELD(itemid), FIELD(itemamount), FIELD(iteminventorynum));
DESCRIBE(ExpeditionData::PointItem, FIELD(id), FIELD(rarity), FIELD(iconid), FIELD(point), FIELD(inventorynum),
         FIELD(name));
DESCRIBE(ExpeditionData::PointItemInventory, FIELD(amount), FIELD(inventorynum));
DESCRIBE(ExpeditionData, FIELD(version), FIELD(normalrewardlist), FIELD(pointitemlist), FIELD(pointiteminventorylist));
