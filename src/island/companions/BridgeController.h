#pragma once

#include "island/companions/WayPoint.h"

// A bridge from one area of the island to another, with way points of its own.
class BridgeController : public Component {
public:
    struct BridgeEntranceData {
        int32_t IslandAreaId = 0; // the area at this end
        // The last way point on the bridge, and the first one on land.
        Ref<AStarAlgorithm::WayPoint> BridgeEntrance, IslandEntrance;
        DESCRIBED(BridgeEntranceData);
    };

    int32_t BridgeId = 0;
    int32_t WayPointAreaId = 0; // the area number of the bridge's own way points
    List<BridgeEntranceData> EntranceList = List<BridgeEntranceData>::Empty();

    const BridgeEntranceData* EndIn(int32_t area) const;       // null if it doesn't lead there
    const BridgeEntranceData* EndBeyond(int32_t area) const;   // the end outside of this area
    const BridgeEntranceData* NearestEnd(Vector3 place) const; // null if it has no ends

private:
    DESCRIBED(BridgeController);
};
