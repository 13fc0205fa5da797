/*
 * Looks up ranks by id or by number of companions and turns their text keys into wording when a
 * name or description is asked for. The searches go through rankupdatalist directly, so no index
 * has to be built first.
 */
#include "design/island/IslandGrowthData.h"

#include "core/hooks/TextHooks.h"
#include "core/master/RowLookUp.h"

DESCRIBE(IslandGrowthData::RankUpData, FIELD(rankid), FIELD(releasemewkinnum), FIELD(islandbgms),
         FIELD(islandperformancebgm), FIELD(ranknamekey), FIELD(rankdiscriptionkey));
DESCRIBE(IslandGrowthData, FIELD(version), FIELD(rankupdatalist));

using RankUpData = IslandGrowthData::RankUpData;

Text RankUpData::LocalizeRankName() const { return TextHooks::GetWording(ranknamekey); }
Text RankUpData::LocalizeRankDiscription() const { return TextHooks::GetWording(rankdiscriptionkey); }

// Each match replaces the one before, which is why the list must be ascending. With ranks at 0, 10
// and 30, the number 12 gives the rank at 10. Below the first threshold, the result is null.
Shared<RankUpData> IslandGrowthData::GetRankupDataLastFromReleaseMewkinNum(int32_t num) const {
    Shared<RankUpData> last;
    for (const Shared<RankUpData>& rank : rankupdatalist)
        if (rank->releasemewkinnum <= num) last = rank;
    return last;
}

Shared<RankUpData> IslandGrowthData::GetRankupDataFromReleaseMewkinNum(int32_t num) const {
    return Data::Master::FindBy(&RankUpData::releasemewkinnum, rankupdatalist, num);
}

Shared<RankUpData> IslandGrowthData::GetRankupDataFromRankId(int32_t rankId) const {
    return Data::Master::FindBy(&RankUpData::rankid, rankupdatalist, rankId);
}
