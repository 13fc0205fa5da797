#pragma once

#include "core/Prelude.h"
#include "engine/objects/Component.h"
#include "engine/values/Bounds.h"

// A region of the island that may be in the middle of the player's view: a box of this size around its object.
class IslandCameraMoveRangeCalculator : public Component {
public:
    Vector3 Size;

    Bounds GetBounds() const; // relative to the position of the object
    Bounds InWorld() const;

private:
    DESCRIBED(IslandCameraMoveRangeCalculator);
};
