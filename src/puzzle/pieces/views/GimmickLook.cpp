/*
 * Chooses how a gimmick is drawn from its view. SpriteName looks for the row whose range contains
 * the view, and the row's function adds an ending that depends on the piece's present state, such
 * as its hit points or direction. The name must therefore be requested again when that state
 * changes. IsAlive and Turn depend on the view alone. Ranges are compared by enum value, so the
 * tables rely on the order of PO_TEMPLATE_KIND.
 */
#include "puzzle/pieces/views/GimmickLook.h"

#include "core/define/PieceKind.h"
#include "puzzle/board/BoardCells.h"
#include "puzzle/pieces/PuzzleObject.h"
#include "puzzle/stage/StageGoals.h"

using namespace Define::Puzzle;
using V = PO_TEMPLATE_KIND;

namespace {

Text Numbered(int32_t number) { return "_" + Text(std::to_string(number)); }

// The following functions return the end of the sprite's name.
Text Hits(const PuzzleObject& piece) { return Numbered(std::max(piece.mHp, 1)); }
// Counts up as hit points fall: 3 gives "_0", 1 gives "_2" and 0 gives "_3". The clamp keeps other
// values within these sprites.
Text Charge(const PuzzleObject& piece) { return Numbered(3 - std::clamp(piece.mHp, 0, 3)); }
// Like Charge, but numbered from 1: 3 hit points give "_1" and 0 gives "_4".
Text Done(const PuzzleObject& piece) { return Numbered(4 - std::clamp(piece.mHp, 0, 3)); }
Text Open(const PuzzleObject& piece) { return piece.mHp < 1 ? "_open" : ""; }

Text Direction(const PuzzleObject& piece) {
    // The order must match the values of the direction, which must lie from 0 to 3.
    constexpr const char* Names[] = {"_down", "_left", "_right", "_up"};
    return Names[static_cast<int32_t>(piece.mGimmick.Direction)];
}

// All balloon makers sleep when their goal is reached.
Text Asleep(const PuzzleObject& piece) {
    return piece.mPG.Goals->IsReached(PO_CONDITION_KIND::BALLOON_MAKER) ? "_off" : "";
}

// The plant grows as the leaves above it become fewer.
Text Grown(const PuzzleObject& piece) {
    // Without an overlay, or with one outside this range, the plant has its full size.
    const PuzzleObject* leaves = piece.mPG.Cells->GetPuzzleObject(piece.mBoardPos, PO_LAYER::OVERLAY);
    return leaves && leaves->GetKind() >= PO_KIND::DEADLEAVES_2 && leaves->GetKind() <= PO_KIND::DEADLEAVES_4 ? "_1"
                                                                                                              : "_2";
}

Text Underground(const PuzzleObject& piece) { return piece.mHp > 1 ? "_in" : ""; }

Text Temper(const PuzzleObject& piece) {
    // Three or more turns give green, two give yellow, and one or less gives red.
    const int32_t turns = piece.mGimmick.TurnsLeft;
    return turns > 2 ? "_green" : turns == 2 ? "_yellow" : "_red";
}

// Gimmicks without a row use the sprite from their data.
constexpr struct {
    // Both ends belong to the range, and State must be set, since SpriteName calls it without a
    // check.
    V First, Last;
    const char* Sprite;
    Text (*State)(const PuzzleObject& piece);
} Looks[] = {
    {V::ORE_EXISTENCE_01, V::ORE_EXISTENCE_03, "piece_ore", Hits},
    {V::ORE_EXISTENCE_04, V::ORE_EXISTENCE_06, "piece_ore", Hits},
    {V::ORE_NONE_01, V::ORE_NONE_03, "piece_ore_none", Hits},
    {V::ORE_NONE_04, V::ORE_NONE_06, "piece_ore_none", Hits},
    {V::ORE_MONSTER_ATTACK, V::ORE_MONSTER_ATTACK, "piece_ore_none", Hits},
    {V::BLUE_BERRY_01, V::BLUE_BERRY_03, "piece_blueberry", Hits},
    {V::DEADLEAVES, V::DEADLEAVES, "piece_deadleaves", Hits},
    {V::BLOCK, V::BLOCK, "piece_block", Hits},
    {V::MEGA_ROCK_FALL, V::MEGA_ROCK_FALL, "piece_rock", Hits},
    {V::MUSHROOM, V::MUSHROOM, "piece_mushroom", Grown},
    {V::SEED_MAKER, V::SEED_MAKER, "piece_cookiepot", Charge},
    {V::BALLISTA_LEVER, V::BALLISTA_LEVER, "piece_ballista_lever", Charge},
    {V::GRILL_MACHINE, V::GRILL_MACHINE, "piece_grill", Done},
    {V::CLEANER, V::CLEANER, "piece_cleaner", Open},
    {V::BALLOON_MAKER, V::BALLOON_MAKER, "piece_balloon_maker", Asleep},
    {V::SNOUTLE, V::SNOUTLE, "piece_snoutle", Direction},
    {V::TANK, V::TANK, "piece_tank", Direction},
    {V::BURROWLET, V::BURROWLET_IN, "piece_burrowlet", Underground},
    {V::SLIME, V::SLIME, "piece_slime", Temper},
    {V::POWER_SLIME, V::POWER_SLIME, "piece_slime", Temper},
};

// A range also covers the kinds between its ends, so a kind inserted there counts as living too.
constexpr struct {
    V First, Last;
} Living[] = {
    {V::CLEANER, V::SNOUTLE},
    {V::BALLOON_MAKER, V::BALLOON_MAKER},
    {V::FIRE, V::FIRE},
    {V::FRAME_BREATH, V::FRAME_BREATH},
    {V::ONIBI_1, V::ONIBI_2},
    {V::FRAME_BREATH_BLUE, V::FRAME_BREATH_BLUE},
    {V::HELLFIRE, V::HELLFIRE},
    {V::WISPFINCH_GREEN, V::WISPFINCH_GREEN},
    {V::GRAKK, V::GRAKK},
    {V::WISPFINCH_RED, V::WISPFINCH_RED},
    {V::BURROWLET, V::BURROWLET_IN},
    {V::NEKO_CANNON_BALL, V::NEKO_CANNON_BALL},
    {V::SLIME, V::SLIME},
    {V::POWER_SLIME, V::POWER_SLIME},
    {V::DRAGON_BUG, V::DRAGON_BUG},
    {V::SUPERCELL_STORM, V::SUPERCELL_STORM},
    {V::WATER_VORTEX, V::WATER_VORTEX},
};

// Returns the first row that contains the view, so overlapping rows would depend on their order.
// Without a match the result is null.
template <class Table>
auto Find(const Table& table, V view) {
    const auto* row =
        std::ranges::find_if(table, [view](const auto& each) { return view >= each.First && view <= each.Last; });
    return row != std::end(table) ? row : nullptr;
}

} // namespace

Text GimmickLook::SpriteName(const PuzzleObject& piece, V view) {
    const auto* look = Find(Looks, view);
    // A BLOCK with 2 hit points gives "piece_block_2", and a SLIME with 2 turns left gives
    // "piece_slime_yellow".
    return look ? look->Sprite + look->State(piece) : "";
}

bool GimmickLook::IsAlive(V view) { return Find(Living, view) != nullptr; }

float GimmickLook::Turn(V view) {
    // The index is the distance from BALLISTA_U, so the four views must be consecutive and in this
    // order. The third one has index 2 and turns by 90 degrees.
    constexpr float Degrees[] = {0, 180, 90, -90}; // up, down, left, right
    return view >= V::BALLISTA_U && view <= V::BALLISTA_R
               ? Degrees[static_cast<int32_t>(view) - static_cast<int32_t>(V::BALLISTA_U)]
               : 0;
}
