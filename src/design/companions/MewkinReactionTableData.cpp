/*
 * Indexes the reaction tables by tableid, so that a companion's table is found without a search.
 * Initialize must run after the rows are loaded.
 */
#include "design/companions/MewkinReactionTableData.h"

#include "core/master/RowLookUp.h"

DESCRIBE(MewkinReactionTableData::MewkinReactionTableInfo, FIELD(tableid), FIELD(wordkeylist), FIELD(meowFlg));
DESCRIBE(MewkinReactionTableData, FIELD(version), FIELD(mewkinreactiontableinfolist));

void MewkinReactionTableData::Initialize() {
    MewkinReactionTableDict = Data::Master::IndexBy(&MewkinReactionTableInfo::tableid, mewkinreactiontableinfolist);
}
