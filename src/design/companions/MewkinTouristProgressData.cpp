/*
 * Indexes the rows by progressid, each of which leads to a tableid. The rows must be loaded before
 * Initialize runs.
 */
#include "design/companions/MewkinTouristProgressData.h"

#include "core/master/RowLookUp.h"

DESCRIBE(MewkinTouristProgressData::MewkinTouristProgressInfo, FIELD(progressid), FIELD(tableid));
DESCRIBE(MewkinTouristProgressData, FIELD(version), FIELD(mewkintouristprogressinfolist));

void MewkinTouristProgressData::Initialize() {
    MewkinReactionTableDict =
        Data::Master::IndexBy(&MewkinTouristProgressInfo::progressid, mewkintouristprogressinfolist);
}
