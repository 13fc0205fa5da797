#pragma once

#include "engine/objects/Component.h"

// A fishing rod, and what floats at its line.
class FishingrodController : public Component {
public:
    Ref<SceneObject> _FishingFloat;

private:
    DESCRIBED(FishingrodController);
};
