#pragma once

#include "engine/describe/Describe.h"

namespace engine {

class SceneObject;

// A call that a clip makes at a set time to the components of its animator's object.
struct ClipEvent {
    float Time = 0; // seconds into the clip
    Text Operation;
    // The operation takes the one that fits its parameter, or none.
    int32_t Integer = 0;
    float Float = 0;
    Text String;

    void Call(SceneObject& on) const;

    friend bool operator==(const ClipEvent&, const ClipEvent&) = default;
    DESCRIBED(ClipEvent);
};

} // namespace engine
