#pragma once

#include "core/Prelude.h"
#include "engine/describe/Enum.h"

namespace Define::Story {

// Speech balloons: their kind, and the side on which their tip is.
ENUM(FUKIDASHI_KIND, int32_t, THINK, NORMAL, SHOUT, TUTORIAL);
ENUM(FUKIDASHI_DIR, int32_t, NONE, L, R, C);
ENUM(SELECT_KIND, int32_t, NONE = -1, A, B, C);
// Positions of speakers: left, right and centre, in three rows.
ENUM(POSKIND, int32_t, L1, L2, L3, R1, R2, R3, CL1, CL2, CL3, CR1, CR2, CR3);

inline constexpr std::string_view REPLACE_PLAYER_NAME_KEY = "<PLAYER>"; // replaced by the player's name in stories

// Address formats of stories, by number. Those with BLTIN are built into the program.
inline constexpr std::string_view STORY_ADDRESS_FORMAT = "StoryData{0:D3}";
inline constexpr std::string_view ISLAND_STORY_ADDRESS_FORMAT = "IslandStoryData{0:D9}";
inline constexpr std::string_view BLTIN_STORY_ADDRESS_FORMAT = "BLTIN_StoryData{0:D3}";
inline constexpr std::string_view BLTIN_ISLAND_STORY_ADDRESS_FORMAT = "BLTIN_IslandStoryData{0:D9}";

} // namespace Define::Story
