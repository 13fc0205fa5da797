/*
 * Adds no fields to the base description; AfterRead empties the stage list.
 */
#include "design/events/EventCoopMonsterBattleNSData.h"

DESCRIBE(EventCoopMonsterBattleNSData, BASE(EventCoopMonsterBattleESData));
