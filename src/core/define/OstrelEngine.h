/*
 * Numbers the kinds from 0, so Max, the last name, is 2.
 */
#pragma once

#include "core/Prelude.h"
#include "engine/describe/Enum.h"

namespace Define::OstrelEngine {

ENUM(Kind, int32_t, None, NO01_PO_RATIO, Max);

} // namespace Define::OstrelEngine
