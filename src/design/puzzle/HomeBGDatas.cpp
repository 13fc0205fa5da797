/*
 * Lists the fields of the home backgrounds and their progress entries.
 */
#include "design/puzzle/HomeBGDatas.h"

DESCRIBE(HomeBGDatas::ProgressInfo, FIELD(orderId), FIELD(isPrev));
DESCRIBE(HomeBGDatas::HomeBGData, FIELD(cityId), FIELD(progress));
DESCRIBE(HomeBGDatas, FIELD(version), FIELD(homebgdatas));
