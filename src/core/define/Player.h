/*
 * Starts a player with full lives and tickets: FIRST_LIFE equals FIRST_MAX_LIFE and FIRST_TICKET
 * equals MAX_TICKET, all of them 5.
 */
#pragma once

#include "core/Prelude.h"

// A new player's initial values, and limits.
namespace Define::Player {

// FIRST_MAX_EXTENDLIFE is the largest int32_t, in effect no limit; adding to it overflows.
inline constexpr int32_t FIRST_MAX_LIFE = 5, FIRST_MAX_EXTENDLIFE = 2147483647, VIP_MAX_LIFE = 10;
inline constexpr int32_t FIRST_LIFE = 5, FIRST_EXTENDLIFE = 0;
// Seconds for one life: from 0 to 5 lives takes 5 * 1800 = 9000 seconds, and from 0 to 10 at the
// VIP rate 6000.
inline constexpr int32_t LIFE_RECOVER_SEC = 1800, VIP_LIFE_RECOVER_SEC = 600;
inline constexpr int32_t FIRST_FREE_JEWEL = 0, FIRST_ACORN = 0, FIRST_TICKET = 5, MAX_TICKET = 5;
inline constexpr int32_t NAME_LENGTH = 24, PRESENT_CODE_LENGTH = 13;
inline constexpr std::string_view DEFAULT_NAME_FORMAT = "PL{0}";

} // namespace Define::Player
