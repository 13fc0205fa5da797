/*
 * Describes the fields of the box table and of its entries.
 */
#include "design/shop/RootBoxDatas.h"

DESCRIBE(RootBoxDatas::RootBoxData, FIELD(id), FIELD(orderid), FIELD(rewarddatas));
DESCRIBE(RootBoxDatas, FIELD(id), FIELD(version), FIELD(datas));
