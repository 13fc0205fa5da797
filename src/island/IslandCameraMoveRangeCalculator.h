#pragma once

#include "core/Prelude.h"
#include "engine/objects/Component.h"
#include "engine/values/Bounds.h"

// A region of the island that the camera may have in the middle of its view: a box of this size around its object.
class IslandCameraMoveRangeCalculator : public Component {
public:
    Vector3 Size;

    Bounds GetBounds() const; // without the place of the object
    Bounds InWorld() const;

private:
    DESCRIBED(IslandCameraMoveRangeCalculator);
};
