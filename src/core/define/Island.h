/*
 * Holds the address formats, text key prefixes and fixed numbers that code about islands shares.
 */
#pragma once

#include "core/Prelude.h"

namespace Define::Island {

// The number is padded to three digits: 7 gives "Island007", or "BLTIN_Island007" with the next
// format.
inline constexpr std::string_view ISLAND_ADDRESS_FORMAT = "Island{0:D3}";
inline constexpr std::string_view BLTIN_ISLAND_ADDRESS_FORMAT = "BLTIN_Island{0:D3}";
inline constexpr std::string_view ISLAND_MASTER_DATA_ASSET_PATH =
    "Assets/AddressableData/MasterData/DataGroup/Island000.dat.bytes";

// Prefixes of text keys.
inline constexpr std::string_view ISLAND_NAME_WORDING_KEY_PREFIX = "ISLAND_NAME_";
// Each prefix ends with an underscore, so the rest of the key follows directly. None is the
// beginning of another, which keeps their keys apart.
inline constexpr std::string_view ISLAND_REACTION_WORDING_KEY_PREFIX = "ISLAND_REACTION_";
inline constexpr std::string_view ISLAND_INTRODUCTION_WORDING_KEY_PREFIX = "ISLAND_INTRODUCTION_";
inline constexpr std::string_view ISLAND_GREETING_WORDING_KEY_PREFIX = "ISLAND_GREETING_";
inline constexpr std::string_view ISLAND_EVALUATE_WORDING_KEY_PREFIX = "ISLAND_EVALUATE_";
inline constexpr std::string_view ISLAND_TAP_REACTION_WORDING_KEY_PREFIX = "ISLAND_TAP_REACTION_";

inline constexpr int32_t MIREL_AREA_OPEN_CHECK_DISPLAY_ID = 16;
inline constexpr int32_t ISLAND_DEFAULT_BGM_IDX = 3, ISLAND_PERFORMANCE_AFTER_BGM_IDX = 5;

} // namespace Define::Island
