#include "island/companions/BridgeController.h"

DESCRIBE(BridgeController::BridgeEntranceData, FIELD(IslandAreaId), FIELD(BridgeEntrance), FIELD(IslandEntrance));
COMPONENT(BridgeController, FIELD(BridgeId), FIELD(WayPointAreaId), FIELD(EntranceList));
