#pragma once

#include "core/Prelude.h"
#include "engine/describe/Enum.h"

namespace Define::EnvironmentBiology {

// How the picture book shows a creature.
ENUM(EnumPictDispType, int32_t, NO_DISP, NORMAL, EVENT);

} // namespace Define::EnvironmentBiology
