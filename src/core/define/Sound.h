/*
 * Gives group names and address formats; in .NET notation, D3 turns 7 into "RC_SE_007".
 */
#pragma once

#include "core/Prelude.h"

namespace Define::Sound {

inline constexpr std::string_view SEGROUPNAME = "SEGroup", SEADDRESS_FORMAT = "RC_SE_{0:D3}";
inline constexpr std::string_view BGMGROUPNAME = "BGMGroup", BGMADDRESS_FORMAT = "RC_BGM_{0:D3}";

} // namespace Define::Sound
