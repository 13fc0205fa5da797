/*
 * Adds no fields to those of its base, EventCoopMonsterBattleESData.
 */
#include "design/EventCoopMonsterBattleNSData.h"

DESCRIBE(EventCoopMonsterBattleNSData, BASE(EventCoopMonsterBattleESData));
