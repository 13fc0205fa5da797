/*
 * Fixes two offer ids as compile-time constants, 3 and 4.
 */
#pragma once

#include "core/Prelude.h"

namespace Define::Sale {

inline constexpr int32_t OFFERHEARTSINGLE_OFFERID = 3, OFFERHEART_OFFERID = 4;

} // namespace Define::Sale
