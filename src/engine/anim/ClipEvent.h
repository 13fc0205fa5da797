#pragma once

#include "engine/describe/Describe.h"

namespace engine {

class SceneObject;

// An operation that a clip calls at a certain time on the components of its animator's object.
struct ClipEvent {
    float Time = 0; // seconds into the clip
    Text Operation;
    // The operation gets the value that fits its parameter, if it has one.
    int32_t Integer = 0;
    float Float = 0;
    Text String;

    void Call(SceneObject& on) const;

    friend bool operator==(const ClipEvent&, const ClipEvent&) = default;
    DESCRIBED(ClipEvent);
};

} // namespace engine
