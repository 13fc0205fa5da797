#pragma once

#include "engine/assets/Asset.h"
#include "engine/describe/Describe.h"
#include "engine/values/Curve.h"

namespace engine {

// The changes of one value of an object during a clip.
struct AnimationTrack {
    Text Path;          // relative to the animator's object; empty for that object itself
    Text Component;     // the class that has the field; empty for a property of the object itself
    Text Field;         // "Color", "Color.a"; Active, Position, Rotation, Scale, AnchoredPosition, Size
    List<Curve> Curves; // one for each component of the value, over the seconds of the clip
    // For a field that refers to an asset, such as a sprite: the curve contains indices of this list.
    List<Shared<Asset>> Assets = List<Shared<Asset>>::Empty();

    DESCRIBED(AnimationTrack);
};

} // namespace engine
