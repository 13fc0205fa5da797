#pragma once

#include "design/island/IslandSelectBuildingData.h"
#include "engine/async/Callback.h"

// A design of a building among those that the player can choose.
struct SelectBuildingHorizontalScrollViewData {
    Shared<IslandSelectBuildingData::IslandSelectBuildingInfo> Info;
    bool IsSelect = false;
    bool IsUpdate = false;           // to be drawn again
    Callback<int32_t> OnClickSelect; // called with the number of the choice
};
