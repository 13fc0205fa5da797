#pragma once

#include "core/Prelude.h"
#include "engine/describe/Enum.h"

// The puzzle's tutorials. Their numbers are bits of the player's tutorial flags.
namespace Define::TutorialFlag {

// The DUMMY entries keep the numbers of removed tutorials.
ENUM(Id, int32_t, NONE, PUZZLE_FIRST_TAP, PUZZLE_MISSILE, DUMMY_0000, PUZZLE_GRAVITY, PUZZLE_WARP, PUZZLE_COMPASS,
     PUZZLE_BOMB_WOODBOX, PUZZLE_BOOMERANG, PUZZLE_HORN, DUMMY_0001, PUZZLE_SHELL, PUZZLE_ORE, PUZZLE_SNOUTLE,
     PUZZLE_BALOON_MAKER, PUZZLE_TRACE, PUZZLE_HUNNY, PUZZLE_FLAG, DUMMY_0002, PUZZLE_BERRY_BUSH, PUZZLE_CHAIN,
     CONTINUE, BOOSTER_POINT_CRASH, BOOSTER_CROSS_CRASH, BOOSTER_SWAP, BEFORE_BOOSTER_MISSILE_X_BOMB,
     BEFORE_BOOSTER_HORN, BEFORE_BOOSTER_BOOMERANG, PUZZLE_BEFORE_BOOSTER_BOOMERANG, PUZZLE_FLOWER, PUZZLE_CARPET,
     PUZZLE_BLOCK, DUMMY_0003, DUMMY_0004, PUZZLE_GENERATOR, PUZZLE_DOLE_SMALL, PUZZLE_DOLE_LARGE, PUZZLE_RAGE_TONIC,
     PUZZLE_REPEL, PUZZLE_NUMOFMOVE, PUZZLE_ABTEST_STAGE1, PUZZLE_BLUE_BERRY, PUZZLE_VEGE_FIELD, PUZZLE_ICE, PUZZLE_PIE,
     PUZZLE_BALLISTA, PUZZLE_DEADLEAVES_MUSHROOM, PUZZLE_WOODBOX, PUZZLE_MONSTER_QUEST, PUZZLE_TRACE2,
     PUZZLE_RIRERIRE_RUSH_GAUGE, PUZZLE_RIRERIRE_RUSH, PUZZLE_RIRERIRE_RUSH_LIMIT, PUZZLE_ISLAND_MATERIAL,
     PUZZLE_SLASH_MOVE, PUZZLE_SLASH_MOVE2, PUZZLE_WISPFINCH_GREEN, PUZZLE_SKILL, PUZZLE_BURROWLET,
     UMBRELYNX_1ST_CONTACT, PUZZLE_TANK, PUZZLE_STONEPLATE, PUZZLE_DRAGON_BUG, PUZZLE_ATTACK_TO_MONSTER1,
     PUZZLE_ATTACK_TO_MONSTER2, PUZZLE_ATTACK_TO_MONSTER3, PUZZLE_GRILLMACHINE, PUZZLE_BEGINNER_EVENT_BOOMERANG,
     PUZZLE_BEGINNER_EVENT_SWAP, PUZZLE_SWAMP, PUZZLE_WATER_VORTEX, PUZZLE_NEKO_CANNON, PUZZLE_WISPFINCH_RED, Max);

// A tutorial that consists of pages with pictures.
struct TutorialData {
    struct TutorialPageData {
        int32_t maltaProgressNo = 0;
        Text titlekey;
        Text bodykey;
        int32_t atlaskeyJP = 0;
        int32_t atlaskeyEN = 0;
        Text spriteNameJP;
        Text spriteNameEN;

        // These return the picture for the player's language: the Japanese one, or else the English one.
        int32_t atlaskey() const;
        const Text& spriteName() const;
    };
    List<TutorialPageData> pagelist;
};

// Empty, since no tutorial has pictures at present.
extern const Dict<Id, TutorialData> TutorialDataTbl;

inline constexpr int64_t THR_DEADLINE2_REMAINTIME = 86400; // seconds

} // namespace Define::TutorialFlag
