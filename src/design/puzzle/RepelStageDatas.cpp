/*
 * Lists the fields with which the stages of monster fights are stored; a member that is missing
 * from the list would keep its default when a stage is read.
 */
#include "design/puzzle/RepelStageDatas.h"

DESCRIBE(RepelStageDatas::RepelStageData, FIELD(id), FIELD(puzzleStageId), FIELD(templateName), FIELD(monsterNameKey),
         FIELD(faceImageName), FIELD(gaugeImageName), FIELD(gaugeEnemyImageName), FIELD(mirelEnable),
         FIELD(timeLimitMin), FIELD(timeLimitRandomRange), FIELD(comboChainTime), FIELD(rageTonicTime),
         FIELD(tarvinMaxHp), FIELD(recoveryValue), FIELD(attackAddTimeMul), FIELD(enemyAttackMin),
         FIELD(enemyAttackRandomRange), FIELD(naviOpenTime));
DESCRIBE(RepelStageDatas, FIELD(version), FIELD(datas));
