/*
 * Looks up the ends of a bridge in EntranceList, by area or by distance, so that a walker can tell
 * where it gets on and which side it is nearer to.
 */
#include "island/companions/BridgeController.h"

DESCRIBE(BridgeController::BridgeEntranceData, FIELD(IslandAreaId), FIELD(BridgeEntrance), FIELD(IslandEntrance));
COMPONENT(BridgeController, FIELD(BridgeId), FIELD(WayPointAreaId), FIELD(EntranceList));

const BridgeController::BridgeEntranceData* BridgeController::EndIn(int32_t area) const {
    return EntranceList.Find([=](const auto& end) { return end.IslandAreaId == area; });
}
const BridgeController::BridgeEntranceData* BridgeController::EndBeyond(int32_t area) const {
    return EntranceList.Find([=](const auto& end) { return end.IslandAreaId != area; });
}

// Of equally near ends the first wins, and only an empty list gives null. The result points into
// EntranceList, so it holds only while that list is unchanged.
const BridgeController::BridgeEntranceData* BridgeController::NearestEnd(Vector3 place) const {
    const auto distance = [=](const BridgeEntranceData& end) {
        return (end.BridgeEntrance->Position() - place).LengthSquared();
    };
    const BridgeEntranceData* nearest = nullptr;
    for (const BridgeEntranceData& end : EntranceList)
        if (!nearest || distance(end) < distance(*nearest)) nearest = &end;
    return nearest;
}
