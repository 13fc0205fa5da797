#pragma once

#include "engine/objects/Component.h"
#include "island/field/IslandObjectLayoutData.h"

// Ties a thing that the loader has brought to its place in the layout, and now and then asks whether it may go.
class IslandObjectLayoutIdentifier : public Component {
public:
    Shared<IslandObjectLayoutData::IslandObjectLayout> LayoutData;
    bool forceDisp = false;                   // also on the map
    bool IgnoreMapExclusionSizeCheck = false; // never on the map, however large it is

    void OnStart() override;

private:
    void deleteCheck() const;
    DESCRIBED(IslandObjectLayoutIdentifier);
};
