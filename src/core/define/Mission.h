#pragma once

#include "core/Prelude.h"
#include "engine/describe/Enum.h"

namespace Define::Mission {

ENUM(TYPE, int32_t, DAILY = 1, COLLABO_EVENT);
ENUM(KIND, int32_t, STAGE_PLAY = 100, STAGE_CLEAR, STAGE_CLEAR_MOVE, STAGE_CLEAR_SCORE, LOGIN_DAILY = 200, LOGIN_EVENT,
     TAPEVENT_CLEAR = 300, FRIEND_REQUEST_NUM = 500, FRIEND_MAKE_NUM, FRIEND_SEND_PRESENT_NUM, BOOSTER_USE = 800,
     BOOSTER_USE_PRE = 810, BOOSTER_USE_PUZZLE = 820, ERASE_PIECE_NUM = 1000, ERASE_TGKIND_NUM, ERASE_MISSILE_NUM,
     ERASE_BOMB_NUM, ERASE_HORN_NUM, MAKE_SP_NUM, MAKE_SPMIX_NUM, ERASE_CRAYON_NUM, ERASE_COLOR_STONE_NUM,
     ERASE_COLOR_JAMCOOKIE_NUM, FALL_ITEM_NUM = 1100);

// The text keys of the missions' descriptions.
extern const Dict<KIND, Text> kindDescTbl;
// The text keys for a mission's stages, indexed by the kind of target stage.
inline constexpr std::string_view stageDescKeyTbl[] = {
    "MISSION_TARGETSTAGE_NONE", "MISSION_TARGETSTAGE_NORMAL", "MISSION_TARGETSTAGE_SUB", "", "", ""};

inline constexpr std::string_view WORDKEY_MISSION_ERASE_TGKIND_NUM1 = "MISSION_ERASE_TGKIND_NUM1";
inline constexpr std::string_view WORDKEY_MISSION_ERASE_TGKIND_NUM2 = "MISSION_ERASE_TGKIND_NUM2";

} // namespace Define::Mission
