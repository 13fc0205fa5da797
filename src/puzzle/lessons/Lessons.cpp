/*
 * Maps the id of a lesson to the routine that plays it and to the step that is reported to
 * analytics. SequenceTutorials looks up a row with Find before it starts a lesson, plays the row's
 * routine or, if that is null, the text lesson with the same id, and reports the step afterwards.
 * The table is constant, so the rows it hands out stay valid as long as the program runs.
 */
#include "puzzle/lessons/Lessons.h"

#include "core/define/ActionLog.h"
#include "core/define/TutorialFlag.h"

#include <algorithm>

namespace Lessons {
namespace {

using Define::ActionLog::STEP;
// The zero value of STEP. SequenceTutorials::Play compares with it and returns before it sends
// anything, so lessons with None leave no step in analytics.
constexpr STEP None{};

// Names of ids, routines and steps don't always match, so none can be derived from another:
// UMBRELYNX_1ST_CONTACT plays SkarnTimer, and PUZZLE_BERRY_BUSH reports PUZZLE_BUSH. Steps may
// repeat: PUZZLE_TRACE2 has no routine and reports PUZZLE_TRACE, so it plays its own text but
// looks like PUZZLE_TRACE in analytics. Ids must stay unique, since a second row with the same id
// would never be found. PUZZLE_SKILL alone sets the last field and is reported as Ondemand.
constexpr Script Scripts[] = {
    {Id::PUZZLE_FIRST_TAP, FirstTap, None},
    {Id::PUZZLE_MISSILE, Missile, None},
    {Id::PUZZLE_GRAVITY, nullptr, STEP::PUZZLE_GRAVITY},
    {Id::PUZZLE_WARP, Warp, STEP::PUZZLE_WARP},
    {Id::PUZZLE_COMPASS, Compass, STEP::PUZZLE_COMPASS},
    {Id::PUZZLE_BOMB_WOODBOX, BombWoodbox, None},
    {Id::PUZZLE_BOOMERANG, Boomerang, None},
    {Id::PUZZLE_HORN, Horn, None},
    {Id::PUZZLE_SHELL, nullptr, STEP::PUZZLE_SHELL},
    {Id::PUZZLE_ORE, nullptr, STEP::PUZZLE_ORE},
    {Id::PUZZLE_SNOUTLE, nullptr, STEP::PUZZLE_SNOUTLE},
    {Id::PUZZLE_BALOON_MAKER, nullptr, STEP::PUZZLE_BALOON_MAKER},
    {Id::PUZZLE_TRACE, nullptr, STEP::PUZZLE_TRACE},
    {Id::PUZZLE_HUNNY, Hunny, STEP::PUZZLE_HUNNY},
    {Id::PUZZLE_FLAG, nullptr, STEP::PUZZLE_FLAG},
    {Id::PUZZLE_BERRY_BUSH, nullptr, STEP::PUZZLE_BUSH},
    {Id::PUZZLE_CHAIN, nullptr, STEP::PUZZLE_CHAIN},
    {Id::BOOSTER_POINT_CRASH, BoosterPointCrash, None},
    {Id::BOOSTER_CROSS_CRASH, BoosterCrossCrash, None},
    {Id::BOOSTER_SWAP, BoosterSwap, None},
    {Id::PUZZLE_BEFORE_BOOSTER_BOOMERANG, BoosterBoomerang, None},
    {Id::PUZZLE_FLOWER, nullptr, STEP::PUZZLE_FLOWER},
    {Id::PUZZLE_CARPET, Carpet, STEP::PUZZLE_CARPET},
    {Id::PUZZLE_BLOCK, nullptr, STEP::PUZZLE_BLOCK},
    {Id::PUZZLE_GENERATOR, nullptr, STEP::PUZZLE_GENERATOR},
    {Id::PUZZLE_DOLE_SMALL, DollSmall, None},
    {Id::PUZZLE_DOLE_LARGE, DollLarge, STEP::PUZZLE_DOLE},
    {Id::PUZZLE_RAGE_TONIC, RageTonic, None},
    {Id::PUZZLE_REPEL, Repel, None},
    {Id::PUZZLE_NUMOFMOVE, NumOfMove, None},
    {Id::PUZZLE_BLUE_BERRY, nullptr, STEP::PUZZLE_BLUEBERRY},
    {Id::PUZZLE_VEGE_FIELD, nullptr, STEP::PUZZLE_VEGE_FIELD},
    {Id::PUZZLE_ICE, nullptr, STEP::PUZZLE_ICE},
    {Id::PUZZLE_PIE, nullptr, STEP::PUZZLE_PIE},
    {Id::PUZZLE_BALLISTA, Ballista, STEP::PUZZLE_BALLISTA},
    {Id::PUZZLE_DEADLEAVES_MUSHROOM, nullptr, STEP::PUZZLE_DEADLEAVES_MUSHROOM},
    {Id::PUZZLE_WOODBOX, WoodBox, STEP::PUZZLE_WOODBOX},
    {Id::PUZZLE_MONSTER_QUEST, MonsterQuest, STEP::PUZZLE_MONSTER},
    {Id::PUZZLE_TRACE2, nullptr, STEP::PUZZLE_TRACE},
    {Id::PUZZLE_RIRERIRE_RUSH_GAUGE, RireRireRushGauge, None},
    {Id::PUZZLE_RIRERIRE_RUSH, RireRireRush, STEP::PUZZLE_ZOZOREFUL},
    {Id::PUZZLE_RIRERIRE_RUSH_LIMIT, RireRireRushLimit, STEP::PUZZLE_ZOZOREFUL2},
    {Id::PUZZLE_ISLAND_MATERIAL, nullptr, STEP::PUZZLE_MATERIAL},
    {Id::PUZZLE_SLASH_MOVE, SlashMove, STEP::PUZZLE_SLASH},
    {Id::PUZZLE_SLASH_MOVE2, SlashMove2, None},
    {Id::PUZZLE_WISPFINCH_GREEN, nullptr, STEP::PUZZLE_WISPFINCH_GREEN},
    {Id::PUZZLE_SKILL, Skill, STEP::PUZZLE_SKILL, true},
    {Id::PUZZLE_BURROWLET, nullptr, STEP::PUZZLE_BURROWLET},
    {Id::UMBRELYNX_1ST_CONTACT, SkarnTimer, STEP::PUZZLE_SKARN_TIMER},
    {Id::PUZZLE_TANK, nullptr, STEP::PUZZLE_TANK},
    {Id::PUZZLE_STONEPLATE, nullptr, STEP::PUZZLE_STONEPLATE},
    {Id::PUZZLE_DRAGON_BUG, DragonBug, STEP::PUZZLE_DRAGON_BUG},
    {Id::PUZZLE_ATTACK_TO_MONSTER1, AttackToMonster1, None},
    {Id::PUZZLE_ATTACK_TO_MONSTER2, AttackToMonster2, None},
    {Id::PUZZLE_ATTACK_TO_MONSTER3, AttackToMonster3, None},
    {Id::PUZZLE_GRILLMACHINE, nullptr, STEP::PUZZLE_GRILLMACHINE},
    {Id::PUZZLE_BEGINNER_EVENT_BOOMERANG, BeginnerEventBoomerang, STEP::PUZZLE_BEGINNER_EVENT_BOOMERANG},
    {Id::PUZZLE_BEGINNER_EVENT_SWAP, BeginnerEventSwap, STEP::PUZZLE_BEGINNER_EVENT_SWAP},
    {Id::PUZZLE_SWAMP, nullptr, STEP::PUZZLE_SWAMP},
    {Id::PUZZLE_WATER_VORTEX, WaterVortex, STEP::PUZZLE_WATER_VORTEX},
    {Id::PUZZLE_NEKO_CANNON, NekoCannon, STEP::PUZZLE_NEKO_CANNON},
    {Id::PUZZLE_WISPFINCH_RED, nullptr, STEP::PUZZLE_WISPFINCH_RED},
};

} // namespace

const Script* Find(Id id) {
    // Searches from the top and compares the Number of each row, so the order of the rows has no
    // meaning.
    const auto* found = std::ranges::find(Scripts, id, &Script::Number);
    // The search returns the end of the array if nothing matches. That must become null, because
    // the caller tests for null and then finishes without playing a lesson.
    return found == std::end(Scripts) ? nullptr : found;
}

} // namespace Lessons
