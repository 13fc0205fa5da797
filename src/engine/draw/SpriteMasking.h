#pragma once

#include "engine/describe/Enum.h"

namespace engine {

// How the masks of a scene affect a sprite, or that the sprite is a mask.
ENUM(SpriteMasking, uint8_t, None, InsideMasks, OutsideMasks, IsMask);

} // namespace engine
