#pragma once

#include "engine/assets/Asset.h"
#include "engine/describe/Describe.h"
#include "engine/values/Curve.h"

namespace engine {

// How a clip changes one value of an object.
struct AnimationTrack {
    Text Path;          // "Body/Arm", below the animator's object; empty for that object itself
    Text Component;     // the class that has the field; empty for a property of the object itself
    Text Field;         // "Color", "Color.a"; Active, Position, Rotation, Scale, AnchoredPosition, Size
    List<Curve> Curves; // one for each number of the value, over the seconds of the clip
    // For a field that shows an asset, such as a sprite: the curve says which of these.
    List<Shared<Asset>> Assets = List<Shared<Asset>>::Empty();

    DESCRIBED(AnimationTrack);
};

} // namespace engine
