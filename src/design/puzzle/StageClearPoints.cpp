/*
 * Picks the points for a cleared stage from the first row whose limit reaches it, so the rows must
 * be in ascending order. With limits 50, 100 and 99999, stage 70 gets the second row. Master
 * quests ignore the stage number and take the row 99999.
 */
#include "design/puzzle/StageClearPoints.h"

DESCRIBE(StageClearPoints, FIELD(PuzzleNumber), FIELD(NormalLevelFirstTime), FIELD(HardLevelFirstTime),
         FIELD(NormalLevel), FIELD(HardLevel));

int32_t StageClearPoints::Find(const List<Shared<StageClearPoints>>& rows, int32_t clearStage, bool isFirstTime,
                               bool isMasterQuest, bool isHard) {
    const auto* row = rows.Find([&](const Shared<StageClearPoints>& entry) {
        return isMasterQuest ? entry->PuzzleNumber == 99999 : entry->PuzzleNumber >= clearStage;
    });
    if (!row) return 0;
    const StageClearPoints& points = **row;
    if (isFirstTime) return isHard ? points.HardLevelFirstTime : points.NormalLevelFirstTime;
    return isHard ? points.HardLevel : points.NormalLevel;
}
