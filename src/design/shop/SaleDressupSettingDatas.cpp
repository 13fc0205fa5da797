/*
 * Describes the table of timed clothes sales and the fields of its entries.
 */
#include "design/shop/SaleDressupSettingDatas.h"

DESCRIBE(SaleDressupSettingDatas::SaleDressupSettingData, FIELD(offerid), FIELD(itemid), FIELD(starttime),
         FIELD(endtime), FIELD(duration));
DESCRIBE(SaleDressupSettingDatas, FIELD(datas));
