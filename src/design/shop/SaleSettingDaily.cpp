/*
 * Describes the rotation of offers and the fields of its entries.
 */
#include "design/shop/SaleSettingDaily.h"

DESCRIBE(SaleSettingDaily::DailyInfo, FIELD(offerid), FIELD(days));
DESCRIBE(SaleSettingDaily, FIELD(lists));
