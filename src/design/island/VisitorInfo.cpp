/*
 * Describes the fields of VisitorInfo and includes the full VisitMyMewkinData, which the header
 * only declares.
 */
#include "design/island/VisitorInfo.h"

#include "design/companions/VisitMyMewkinData.h"

DESCRIBE(VisitorInfo, FIELD(FriendID), FIELD(Name), FIELD(Level), FIELD(AppVersion), FIELD(MasterRankingRibbonID),
         FIELD(MasterRankingRibbonLimitedAt), FIELD(MewkinData), FIELD(RirePower), FIELD(MemoryCrystalShardNum));
