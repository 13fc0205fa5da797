/*
 * Gives pieces their hit points, direction and other starting values, and decides how they lose
 * slices or go down together with their monster. Nearly all of it is read from the tables at the
 * top; those with First and Last are searched by ranges of PO_KIND, so the order of that enum
 * matters. Start() fills in the general values first and lets tiles of the layout override them.
 * TakesSideCrush() and TakeSlice() share DrawSlice(), so that they agree on which pies a match can
 * hurt. CrushWithMonster() removes nothing itself but prepares the hit points and sends an
 * ordinary crush request.
 */
#include "puzzle/pieces/PieceGimmick.h"

#include "core/define/PieceKind.h"
#include "puzzle/PuzzleUtil.h"
#include "puzzle/board/BoardLayout.h"
#include "puzzle/board/Matching.h"
#include "puzzle/monsters/AttackSteps.h"
#include "puzzle/pieces/PuzzleObject.h"

using namespace Define::Puzzle;
using K = PO_KIND;
using Exchange = BoardLayout::Exchange::EXCHANGE_KIND;

namespace {

constexpr bool IsIn(K kind, K first, K last) { return kind >= first && kind <= last; }

// Kinds with a number in their name. They take as many hits, and follow each other from 1 on.
constexpr struct {
    // Each First must be the kind for a single hit, as StartHp() counts from there. Higher ores
    // have their own rows in Hps.
    K First, Last;
} Levels[] = {{K::ORE_EXISTENCE_01, K::ORE_EXISTENCE_03}, {K::ORE_NONE_01, K::ORE_NONE_03},
              {K::BLUE_BERRY_01, K::BLUE_BERRY_03},       {K::VEGE_FIELD_01, K::VEGE_FIELD_03},
              {K::DEADLEAVES_1, K::DEADLEAVES_4},         {K::ICE_1, K::ICE_2}};

constexpr int32_t Endless = 99; // for pieces that are never used up, so that they remain targets for boomerangs

// Kinds that are in neither this table nor Levels start with 0. Each row stands for one kind only,
// so this table can't be searched with Find().
constexpr struct {
    K Kind;
    int32_t Hp, Max = 0; // if Max is set, the number is random between Hp and Max
} Hps[] = {
    {K::ORE_EXISTENCE_04, 4},
    {K::ORE_EXISTENCE_05, 5},
    {K::ORE_EXISTENCE_06, 6},
    {K::ORE_NONE_04, 4},
    {K::ORE_NONE_05, 5},
    {K::ORE_NONE_06, 6},
    {K::ORE_ATK_02, 2},
    {K::BERRY_BUSH, 6},
    {K::BERRY_BUSH9, 9},
    {K::BERRY_BUSH12, 12},
    {K::BANANA_X2Y2, 6},
    {K::COVER_ACT1_X2Y2, 5},
    {K::COVER_FLARNOX, 15},
    // Machines
    {K::SEED_MAKER, 3},
    {K::BALLISTA_LEVER, 3},
    {K::GRILL_MACHINE, 3},
    {K::CLEANER, 5},
    {K::BALLOON_MAKER, Endless},
    // Gimmicks that walk or drive
    {K::SNOUTLE, Endless},
    {K::TANK, Endless},
    {K::GRAKK, 2},
    {K::DRAGON_BUG, 3},
    {K::BURROWLET, 1},
    {K::BURROWLET_IN, 2}, // the first hit brings it out of the ground
    // Pieces that monsters throw
    {K::MEGA_ROCK_FALL, 3},
    {K::CRACK_GROUND, 2},
    {K::GRAND_ROAR, 1, 5},
    {K::POISON, 1, 3},
    {K::PARALYSIS, 1, 6},
    {K::HELLFIRE, 2},
    {K::FLASH, 3},
    {K::SLIME_BULLET, 3},
    {K::SLIME, 1},
    {K::POWER_SLIME, 2},
};

// Tiles that set the direction of a piece.
constexpr struct {
    // The layer on which the tile lies differs from kind to kind. GRAKK shares its tiles with the
    // points of the snoutle.
    K First, Last;
    PO_PLACABLE_KIND Layer;
    Exchange Left; // followed by the tiles for right, up and down
} Directions[] = {
    {K::SNOUTLE, K::SNOUTLE, PO_PLACABLE_KIND::OVERLAY2, Exchange::SNOUTLE_LEFT},
    {K::SNOUTLE_POINT_1, K::SNOUTLE_POINT_5, PO_PLACABLE_KIND::SPECIAL, Exchange::SNOUTLE_POINT_LEFT},
    {K::GRAKK, K::GRAKK, PO_PLACABLE_KIND::SPECIAL, Exchange::SNOUTLE_POINT_LEFT},
    {K::TANK, K::TANK, PO_PLACABLE_KIND::NORMAL, Exchange::TANK_LEFT},
    {K::TANK_ROTATE, K::TANK_ROTATE, PO_PLACABLE_KIND::SPECIAL, Exchange::TANK_ROTATE_LEFT},
};

// In lessons, some machines only need one more hit.
constexpr struct {
    // Start() applies these rows last, so the 3 points of a SEED_MAKER or the 5 of a CLEANER
    // become 1.
    K Kind;
    Exchange Tile;
} NearlyDone[] = {{K::SEED_MAKER, Exchange::TUTORIAL_COOKIE_POT_2}, {K::CLEANER, Exchange::TUTORIAL_CLEANER_1}};

// How the pieces that belong to a monster are crushed when it is beaten.
constexpr struct {
    // The reason NONE makes a piece vanish without an attack: Poison(), Needle() and Slime() then
    // spare the pieces around or below them. Hp is set where one hit would not be enough, as for a
    // MEGA_ROCK_FALL with its 3 points. The row from THUNDER to PARALYSIS also takes in whatever
    // kinds lie between the two.
    K First, Last;
    CRUSHREASON Reason = CRUSHREASON::NORMAL;
    float Wait = 0;
    int32_t Damage = 1;
    int32_t Hp = -1; // hit points that the piece must have before, or -1
} OfMonster[] = {
    {K::CRACK_GROUND, K::CRACK_GROUND, CRUSHREASON::MONSTER_ATTACK, 0.5f},
    {K::GRAND_ROAR, K::GRAND_ROAR, CRUSHREASON::MONSTER_ATTACK, 0.5f},
    {K::FIRE, K::FIRE, CRUSHREASON::NORMAL, 0.5f, 1, 0},
    {K::FRAME_BREATH, K::FRAME_BREATH, CRUSHREASON::NORMAL, 0.5f, 1, 0},
    {K::HELLFIRE, K::HELLFIRE, CRUSHREASON::NORMAL, 0.5f, 1, 0},
    {K::FRAME_BREATH_BLUE, K::FRAME_BREATH_BLUE, CRUSHREASON::NORMAL, 0.5f},
    {K::FLASH, K::FLASH, CRUSHREASON::NONE},
    {K::ICE_1, K::ICE_2, CRUSHREASON::NORMAL, 0.3f, 2, 1},
    {K::GRAKK, K::GRAKK, CRUSHREASON::NORMAL, 0, 1, 1},
    {K::PREDATION, K::PREDATION, CRUSHREASON::NORMAL, 0.5f},
    {K::MUD, K::MUD, CRUSHREASON::NORMAL, 0.5f},
    {K::NEEDLE_TARGET, K::NEEDLE_TARGET, CRUSHREASON::NONE},
    {K::MEGA_ROCK_FALL, K::MEGA_ROCK_FALL, CRUSHREASON::NORMAL, 0.5f, 1, 1},
    {K::BUBBLE, K::BUBBLE, CRUSHREASON::NORMAL, 0.5f},
    {K::CHARCOAL, K::CHARCOAL, CRUSHREASON::NORMAL, 0.5f, 2},
    {K::ONIBI_1, K::ONIBI_2, CRUSHREASON::NORMAL, 0.5f},
    {K::ORE_ATK_02, K::ORE_ATK_02, CRUSHREASON::NORMAL, 0.5f, 2},
    {K::THUNDER, K::PARALYSIS, CRUSHREASON::NORMAL},
    {K::PARALYSIS_NEEDLE, K::PARALYSIS_NEEDLE, CRUSHREASON::NORMAL},
    {K::THUNDER_BREATH, K::THUNDER_BREATH, CRUSHREASON::NORMAL},
    {K::POISON, K::POISON, CRUSHREASON::NONE},
    {K::BLADE_FALL, K::BLADE_FALL, CRUSHREASON::NORMAL},
    {K::SNOW_BALL, K::SNOW_BALL, CRUSHREASON::NORMAL, 0.5f},
    {K::SNOW_MAN, K::SNOW_MAN, CRUSHREASON::NORMAL},
    {K::SLIME_BULLET, K::SLIME_BULLET, CRUSHREASON::NONE},
    {K::WATER_BULLET, K::WATER_BULLET, CRUSHREASON::NORMAL, 0.5f},
    {K::WATER_VORTEX, K::WATER_VORTEX, CRUSHREASON::NORMAL, 0.5f, 1, 1},
    {K::DRAGON_BUG, K::DRAGON_BUG, CRUSHREASON::NORMAL, 0, 1, 1},
    {K::SUPERCELL_STORM, K::SUPERCELL_STORM, CRUSHREASON::NORMAL, 0, 1, 1},
    {K::SLIME, K::SLIME, CRUSHREASON::NONE, 0.5f, 1, 0},
    {K::POWER_SLIME, K::POWER_SLIME, CRUSHREASON::NONE, 0.5f, 1, 0},
};

// Works for tables whose rows have First and Last; the first fitting row wins. The cast gives both
// returns the same pointer type, which the deduced result needs.
template <class Table>
auto* Find(const Table& table, K kind) {
    for (const auto& row : table)
        if (IsIn(kind, row.First, row.Last)) return &row;
    return static_cast<decltype(&table[0])>(nullptr);
}

void ReadDirection(PuzzleObject& piece) {
    const auto* row = Find(Directions, piece.GetKind());
    const auto tile = row ? piece.mPG.Layout->GetExchangeData(piece.mBoardPos, row->Layer) : nullptr;
    if (!tile) return;
    constexpr GRAVITY_DIR InOrder[] = {GRAVITY_DIR::L, GRAVITY_DIR::R, GRAVITY_DIR::U, GRAVITY_DIR::D};
    // The distance from the tile for left is the index into InOrder: 0 is left, 2 is up. Another
    // sort of tile on that layer falls outside 0 to 3 and leaves the direction as it was.
    const int32_t at = static_cast<int32_t>(tile->ExchangeKind) - static_cast<int32_t>(row->Left);
    if (at >= 0 && at < 4) piece.mGimmick.Direction = InOrder[at];
}

constexpr bool IsPie(K kind) { return IsIn(kind, K::PIE_01, K::PIE_10); }

// Returns a random slice that is left, or -1. A match beside the pie only takes a slice of its colour.
int32_t DrawSlice(const PuzzleObject& piece, CRUSHREASON reason, K color) {
    List<int32_t> left = List<int32_t>::Empty();
    // Lost slices stay in the list as NONE, so the index of a slice never changes.
    for (int32_t i = 0; i < piece.mPieColors.Count(); ++i)
        if (piece.mPieColors[i] != K::NONE) left.Add(i);
    // The order is shuffled first, so taking the first slice that fits is a fair draw. If slices 0
    // and 2 are left and only 2 has the colour of the match, a SIDECRUSH gives 2, while other
    // reasons may give either. With none left the loop doesn't run.
    for (const int32_t i : PuzzleUtil::Shuffle(left))
        if (reason != CRUSHREASON::SIDECRUSH || piece.mPieColors[i] == color) return i;
    return -1;
}

} // namespace

int32_t PieceGimmick::StartHp(K kind) {
    // Counts from the first kind of the row: DEADLEAVES_3 is 2 behind DEADLEAVES_1 and gets 3.
    if (const auto* row = Find(Levels, kind)) return static_cast<int32_t>(kind) - static_cast<int32_t>(row->First) + 1;
    // Max itself can be drawn too, hence the + 1: GRAND_ROAR asks for Random(1, 6) to get 1 to 5.
    for (const auto& row : Hps)
        if (row.Kind == kind) return row.Max ? PuzzleUtil::Random(row.Hp, row.Max + 1) : row.Hp;
    return 0;
}

void PieceGimmick::Start(PuzzleObject& piece) {
    const K kind = piece.GetKind();
    // Clears what an earlier kind left behind, so it has to come before all the lines that fill in
    // mGimmick.
    piece.mGimmick = {};
    piece.mHp = StartHp(kind);
    piece.mIsCutOffRocket = IsIn(kind, K::BLUE_BERRY_01, K::BLUE_BERRY_03);
    if (IsIn(kind, K::SNOUTLE_POINT_1, K::SNOUTLE_POINT_5))
        piece.mGimmick.PointId = static_cast<int32_t>(kind) - static_cast<int32_t>(K::SNOUTLE_POINT_1) + 1;
    if (kind == K::SLIME || kind == K::POWER_SLIME) piece.mGimmick.TurnsLeft = kind == K::SLIME ? 3 : 2;
    piece.mGimmick.WasHit = kind == K::BURROWLET; // so that it stays out of the ground in its first turn
    // Only the default for a tank without a tile. It must come before ReadDirection(), which
    // replaces it if there is one.
    if (kind == K::TANK) piece.mGimmick.Direction = GRAVITY_DIR::D;
    ReadDirection(piece);
    // Depends on the strength of the monster.
    if (kind == K::WATER_VORTEX) piece.mHp = std::max(AttackSteps::Power(), 1);
    for (const auto& row : NearlyDone)
        if (row.Kind == kind)
            if (const auto tile = piece.mPG.Layout->GetExchangeData(piece.mBoardPos, PO_PLACABLE_KIND::NORMAL))
                if (tile->ExchangeKind == row.Tile) piece.mHp = 1;
}

bool PieceGimmick::TakesSideCrush(const PuzzleObject& piece, K color) {
    // Compares the place of the flag behind FLAG_W with the number of the colour, so both enums
    // must keep the same order. The flag two places behind FLAG_W takes only the colour with the
    // value 2.
    if (piece.IsSurfboard())
        return static_cast<int32_t>(piece.GetKind()) - static_cast<int32_t>(K::FLAG_W) == static_cast<int32_t>(color);
    // Other pieces take a hit from any colour. For pies and crayons it only matters that a fitting
    // slice exists; TakeSlice() draws again and may pick another one.
    return !(IsPie(piece.GetKind()) || piece.IsCrayon) || DrawSlice(piece, CRUSHREASON::SIDECRUSH, color) >= 0;
}

bool PieceGimmick::TakeSlice(PuzzleObject& piece, CRUSHREASON reason, K color) {
    const int32_t slice = DrawSlice(piece, reason, color);
    // Nothing fits, so the points stay untouched. Otherwise one slice and one point go together,
    // which keeps the points equal to the slices left if they were so before.
    if (slice < 0) return false;
    piece.mPieColors[slice] = K::NONE;
    --piece.mHp;
    return true;
}

bool PieceGimmick::IsOfMonster(K kind) { return Find(OfMonster, kind) != nullptr; }

void PieceGimmick::CrushWithMonster(PuzzleObject& piece) {
    const auto* row = Find(OfMonster, piece.GetKind());
    if (!row) return;
    // Must come before the request, which works with these points. A MEGA_ROCK_FALL is set to 1,
    // so the single hit in Sturdy() brings it to 0 and removes it. With -1 the piece keeps what it
    // has.
    if (row->Hp >= 0) piece.mHp = row->Hp;
    // Takes fresh numbers for each piece, so that its hit is not mistaken for part of an earlier
    // one.
    const Trigger by{piece.mPG.Matches->GetMatchID(), PuzzleUtil::GetTriggerUniqueNumber(), piece.mBoardPos,
                     PuzzleUtil::GetCrushUniqueNumber()};
    const bool isHit = piece.OnCrushRequest({.By = by,
                                             .mCrushReason = row->Reason,
                                             .mCrushPos = piece.mBoardPos,
                                             .mWaitTime = row->Wait,
                                             .CanAddtive = true,
                                             .mCrushDamage = row->Damage});
    // The healing is shown only if the piece accepted the hit.
    if (isHit) ShowHealing(piece);
}

bool PieceGimmick::RestoreBackup(PuzzleObject& piece) {
    // ResetDisplay() has already shown their hit points, which is all that they have.
    return piece.GetKind() == K::COVER_ACT1_X2Y2 || piece.GetKind() == K::COVER_FLARNOX;
}
