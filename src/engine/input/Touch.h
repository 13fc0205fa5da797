#pragma once

#include "engine/describe/Enum.h"
#include "engine/values/Vector2.h"

namespace engine {

ENUM(TouchPhase, int32_t, None = 0, Began, Moved, Ended, Canceled, Stationary);

// The state of a finger in this frame. The left mouse button is finger 0; the others are ignored.
struct Touch {
    int32_t Finger = 0;
    Vector2 Position; // in pixels, from the lower left corner of the screen
    TouchPhase Phase = TouchPhase::None;

    bool IsDown() const { return Phase != TouchPhase::Ended && Phase != TouchPhase::Canceled; }
};

} // namespace engine
