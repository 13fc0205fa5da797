/*
 * Holds the taps, swaps and fires that lessons accept as constant tables, and hands them out as
 * spans. The rows of a lesson are tied together by step numbers across the tables. Missile, for
 * example, has swaps for the steps 0, 1 and 2, each leading to the next, and at step 3 a tap and a
 * fire on the cell (7, 2), which leads to 4. A change to a step or a cell in one table therefore
 * has to be matched in the others.
 */
#include "puzzle/lessons/TutorialGate.h"

namespace TutorialGate {
namespace {

constexpr int32_t Most = 1000;
// Used as Low and High, these span -1 to 1000 on both axes, so that the cell doesn't restrict the
// tap.
constexpr Vector2Int Nowhere(-1, -1), Everywhere(Most, Most);

// A lesson that accepts no tap.
constexpr Taps None(Kind lesson) { return {lesson, 0, -1, {}, {}}; }

// None() sets First to 0 and Last to -1, a range that contains no step. The row is still needed:
// without any row, a lesson would accept all moves. FirstTap thus accepts only its swap below, and
// Flag nothing at all.
constexpr Taps TapTable[] = {
    {Kind::Missile, 3, 3, {7, 2}, {7, 2}},
    {Kind::Boomerang, 3, 3, {7, 2}, {7, 2}},
    {Kind::BombWoodbox, 3, 3, {10, 5}, {10, 5}},
    {Kind::BoosterPointCrash, 2, 2, {4, 7}, {4, 7}},
    {Kind::BoosterCrossCrash, 1, 2, Nowhere, Everywhere},
    {Kind::BoosterSwap, 2, 3, Nowhere, Everywhere},
    {Kind::Carpet, 0, 0, Nowhere, Everywhere},
    {Kind::RageTonic, 1, 1, Nowhere, Everywhere}, // only on tonics
    {Kind::BeginnerEventSwap, 4, 4, {8, 5}, {10, 7}},
    None(Kind::FirstTap),
    None(Kind::Flag),
    None(Kind::Hunny),
    None(Kind::Compass),
    None(Kind::Horn),
    None(Kind::Shell),
    None(Kind::Ore),
    None(Kind::Snoutle),
    None(Kind::Gravity),
    None(Kind::BaloonMaker),
    None(Kind::Trace),
    None(Kind::BerryBush),
    None(Kind::Warp),
    None(Kind::Chain),
    None(Kind::Repel),
    None(Kind::NumOfMove),
    None(Kind::WoodBox),
    None(Kind::RireRireRush),
    None(Kind::RireRireRushGauge),
    None(Kind::SlashMove),
    None(Kind::SlashMove2),
};

// Numbered steps form a chain through Next: Horn goes from 0 to 1 and then from 1 to 2.
constexpr Swap SwapTable[] = {
    {Kind::FirstTap, AnyStep, {7, 5}, {7, 4}, 1},
    {Kind::Missile, 0, {5, 5}, {4, 5}, 1},
    {Kind::Missile, 1, {5, 4}, {4, 4}, 2},
    {Kind::Missile, 2, {7, 3}, {7, 2}, 3},
    {Kind::Carpet, AnyStep, {7, 7}, {6, 7}, 1},
    {Kind::Hunny, AnyStep, {9, 3}, {9, 2}, 2},
    {Kind::BombWoodbox, 0, {3, 5}, {2, 5}, 1},
    {Kind::BombWoodbox, 1, {4, 5}, {3, 5}, 2},
    {Kind::BombWoodbox, 2, {10, 5}, {10, 4}, 3},
    {Kind::Boomerang, 0, {4, 5}, {3, 5}, 1},
    {Kind::Boomerang, 1, {5, 5}, {4, 5}, 2},
    {Kind::Boomerang, 2, {7, 2}, {6, 2}, 3},
    {Kind::Horn, 0, {6, 6}, {6, 5}, 1},
    {Kind::Horn, 1, {6, 5}, {6, 4}, 2},
    {Kind::Repel, AnyStep, {8, 7}, {8, 6}, 1},
    {Kind::WoodBox, AnyStep, {9, 6}, {9, 5}, 1},
    {Kind::RireRireRushGauge, AnyStep, {7, 2}, {7, 1}, 1},
    {Kind::SlashMove, AnyStep, {7, 4}, {8, 3}, 2, true},
    {Kind::SlashMove2, AnyStep, {7, 4}, {6, 3}, 1},
};

// Each of these cells and steps also has a row in TapTable.
constexpr Fire FireTable[] = {
    {Kind::Missile, 3, {7, 2}, 4},
    {Kind::Boomerang, 3, {7, 2}, 4},
    {Kind::BombWoodbox, 3, {10, 5}, 4},
};

} // namespace

// The tables have static storage, so the spans stay valid for the whole run.
std::span<const Taps> AllTaps() { return TapTable; }
std::span<const Swap> AllSwaps() { return SwapTable; }
std::span<const Fire> AllFires() { return FireTable; }

} // namespace TutorialGate
