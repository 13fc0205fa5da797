/*
 * Groups the reward rows by groupid, so that a whole group can be fetched by its id. The getters
 * read only these dictionaries, so Initialize must run after the lists are filled and again if
 * they change.
 */
#include "design/puzzle/PuzzleRewardLotteryData.h"

#include "core/master/RowLookUp.h"

DESCRIBE(PuzzleRewardLotteryData::ItemRewardGroupData, FIELD(groupid), FIELD(groupname), FIELD(itemid), FIELD(itemnum),
         FIELD(probability));
DESCRIBE(PuzzleRewardLotteryData::MewkinRewardGroupData, FIELD(groupid), FIELD(groupname), FIELD(id), FIELD(type),
         FIELD(probability), FIELD(releaseprogressid));
DESCRIBE(PuzzleRewardLotteryData, FIELD(version), FIELD(itemdatalist), FIELD(mewkindatalist));

void PuzzleRewardLotteryData::Initialize() {
    MewkinRewardGroupDict = Data::Master::GroupBy(&MewkinRewardGroupData::groupid, mewkindatalist);
    ItemRewardGroupDict = Data::Master::GroupBy(&ItemRewardGroupData::groupid, itemdatalist);
}
