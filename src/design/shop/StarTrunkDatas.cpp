/*
 * Describes the star boxes and prepares a list of them sorted by orderid.
 */
#include "design/shop/StarTrunkDatas.h"

DESCRIBE(StarTrunkDatas::StarTrunkData, FIELD(id), FIELD(orderid), FIELD(rewarddatas));
DESCRIBE(StarTrunkDatas, FIELD(id), FIELD(version), FIELD(datas));

void StarTrunkDatas::Initilize() {
    // The list shares its box objects with datas. It must be made again if boxes are added or
    // removed.
    dataArray = datas.Values();
    dataArray.Sort(
        [](const Shared<StarTrunkData>& a, const Shared<StarTrunkData>& b) { return a->orderid < b->orderid; });
}
