#pragma once

#include "island/companions/WayPoint.h"

// Leads from one area of the island to another, over ways of its own.
class BridgeController : public Component {
public:
    struct BridgeEntranceData {
        int32_t IslandAreaId = 0;                                     // the area at this end
        Ref<AStarAlgorithm::WayPoint> BridgeEntrance, IslandEntrance; // the last place on it, and the first behind it
        DESCRIBED(BridgeEntranceData);
    };

    int32_t BridgeId = 0;
    int32_t WayPointAreaId = 0; // of its own ways
    List<BridgeEntranceData> EntranceList = List<BridgeEntranceData>::Empty();

    const BridgeEntranceData* EndIn(int32_t area) const;       // none when it doesn't lead there
    const BridgeEntranceData* EndBeyond(int32_t area) const;   // the other one
    const BridgeEntranceData* NearestEnd(Vector3 place) const; // none when it has no ends

private:
    DESCRIBED(BridgeController);
};
