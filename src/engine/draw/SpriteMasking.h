#pragma once

#include "engine/describe/Enum.h"

namespace engine {

// What the masks in a scene do to a sprite, or that it is one.
ENUM(SpriteMasking, uint8_t, None, InsideMasks, OutsideMasks, IsMask);

} // namespace engine
