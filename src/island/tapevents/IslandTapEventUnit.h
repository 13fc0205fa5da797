#pragma once

#include "core/Prelude.h"
#include "engine/objects/Component.h"

// Where the tap events of one area of the island stand.
class IslandTapEventUnit : public Component {
public:
    Dict<int32_t, Ref<Transform>> TapEventUnitDict = Dict<int32_t, Ref<Transform>>::Empty(); // by event

private:
    DESCRIBED(IslandTapEventUnit);
};
