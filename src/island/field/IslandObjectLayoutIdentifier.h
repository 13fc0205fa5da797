#pragma once

#include "engine/objects/Component.h"
#include "island/field/IslandObjectLayoutData.h"

// Connects a loaded thing with its entry in the layout, and regularly lets the loader check whether it can be removed.
class IslandObjectLayoutIdentifier : public Component {
public:
    Shared<IslandObjectLayoutData::IslandObjectLayout> LayoutData;
    bool forceDisp = false;                   // shows on the map, however small it is
    bool IgnoreMapExclusionSizeCheck = false; // never on the map, however large it is

    void OnStart() override;

private:
    void deleteCheck() const;
    DESCRIBED(IslandObjectLayoutIdentifier);
};
