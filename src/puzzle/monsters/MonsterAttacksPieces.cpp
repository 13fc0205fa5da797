// The attacks of monsters that do the same to one piece after another, or to blocks of four.
#include "assets/AddressableKeyEnum.h"
#include "core/define/PieceKind.h"
#include "puzzle/PuzzleUtil.h"
#include "puzzle/board/AttackTargets.h"
#include "puzzle/board/BoardCells.h"
#include "puzzle/board/BoardPlacement.h"
#include "puzzle/board/FallSearch.h"
#include "puzzle/define/Tables.h"
#include "puzzle/effects/BoardCamera.h"
#include "puzzle/gimmicks/JammerChanges.h"
#include "puzzle/monsters/AttackSteps.h"
#include "puzzle/monsters/MonsterAttacks.h"
#include "puzzle/pieces/PuzzleObject.h"

using namespace Define::Puzzle;
using namespace AttackSteps;
using K = PO_KIND;
namespace Key = AddressableKeyEnum;

namespace {

void Cut(PieceList& pieces, int32_t count) {
    while (pieces.Count() > count) pieces.RemoveAt(pieces.Count() - 1);
}

PieceList Bare(PieceList pieces) {
    pieces.RemoveIf([](const PuzzleObject* piece) { return !IsBare(*piece); });
    return pieces;
}

PieceList Joined(std::initializer_list<PieceList> groups) {
    PieceList all = PieceList::Empty();
    for (const PieceList& group : groups)
        for (PuzzleObject* piece : group)
            if (!all.Contains(piece)) all.Add(piece);
    return all;
}

PieceList First(PieceList pieces, int32_t count) {
    Cut(pieces, count);
    return pieces;
}

PieceList SomeColors(const PuzzleGame& game) { return First(Colors(game), Power()); }
PieceList SpecialsFirst(const PuzzleGame& game) { return First(Bare(Joined({Specials(game), Colors(game)})), Power()); }
PieceList ColorsFirst(const PuzzleGame& game) { return First(Bare(Joined({Colors(game), Specials(game)})), Power()); }
PieceList TreasuresFirst(const PuzzleGame& game) {
    return First(Bare(Joined({Treasures(game), Specials(game), Colors(game)})), std::max(Power(), 1));
}

// Excludes the two highest rows, from which the fire would fall down with the other pieces at once.
PieceList LowColors(const PuzzleGame& game) {
    PieceList pieces = Colors(game);
    const int32_t top = game.Cells->PhaseArea().Max.y - 2;
    pieces.RemoveIf([top](const PuzzleObject* piece) { return piece->mBoardPos.y >= top; });
    return First(pieces, Power());
}

// The power is a percentage of all pieces.
PieceList ShareOfAll(const PuzzleGame& game) {
    const PieceList pieces = PuzzleUtil::Shuffle(Joined({Specials(game), Colors(game)}));
    return First(pieces, std::max(pieces.Count() * Power(pieces.Count()) / 100, 1));
}

// Chooses the lowest pieces of each column, so that the fire rises row by row.
PieceList FootOfColumns(const PuzzleGame& game) {
    PieceList pieces = PieceList::Empty();
    const int32_t most = std::max(Power(), 1);
    int32_t column = -1, taken = 0;
    for (const Vector2Int cell : game.Cells->PhaseArea()) {
        if (std::exchange(column, cell.x) != cell.x) taken = 0;
        if (taken == most || !game.Jams->CanJammerChangeForm(cell.x, cell.y, false)) continue;
        pieces.Add(game.Cells->GetPuzzleObject(cell, PO_LAYER::NORMAL));
        ++taken;
    }
    pieces.Sort([](const PuzzleObject* a, const PuzzleObject* b) { return a->mBoardPos.y < b->mBoardPos.y; });
    return pieces;
}

// Chooses one piece after the other, from the bottom of the columns, in sweeps back and forth.
PieceList Sweeps(const PuzzleGame& game) {
    Dict<int32_t, PieceList> columns = Dict<int32_t, PieceList>::Empty();
    for (PuzzleObject* piece : game.Jams->GetCanChangeJammerPOs(PO_SIZE::X1Y1, false, false))
        columns.GetOrAdd(piece->mBoardPos.x).Add(piece);
    List<int32_t> order = List<int32_t>::Empty();
    for (const auto& [x, pieces] : columns) order.Add(x);
    order.Sort();
    bool isDown = true;
    PieceList chosen = PieceList::Empty();
    for (int32_t left = Power(); left > 0; --left) {
        for (const int32_t x : order) {
            PieceList& pieces = columns[x];
            if (pieces.IsEmpty()) continue;
            if (IsBare(*pieces[0])) chosen.Add(pieces[0]);
            pieces.RemoveAt(0);
        }
        order.Sort([isDown](int32_t a, int32_t b) { return isDown ? a > b : a < b; });
        isDown = !isDown;
    }
    return chosen;
}

// Chooses pieces beside the most valuable ones, since a blade may miss by one cell.
PieceList AroundTreasures(const PuzzleGame& game) {
    const PieceList anchors = Joined({Treasures(game), Specials(game), Colors(game)});
    PieceList chosen = PieceList::Empty();
    for (const PuzzleObject* anchor : First(anchors, Power()))
        for (const Vector2Int step : PuzzleUtil::Shuffle(List<Vector2Int>{{0, 0}, {1, 0}, {-1, 0}, {0, 1}, {0, -1}})) {
            PuzzleObject* piece = game.Cells->GetPuzzleObject(anchor->mBoardPos + step, PO_LAYER::NORMAL);
            if (!piece || chosen.Contains(piece) || !IsBare(*piece)) continue;
            const K kind = piece->GetKind();
            if (!piece->IsColor && !piece->IsSP() && (kind < K::DOLL_A || kind > K::DOLL_C) && kind != K::SHELL)
                continue;
            chosen.Add(piece);
            break;
        }
    return chosen;
}

// Chooses all orange pieces, in random order.
PieceList AllOranges(const PuzzleGame& game) {
    return PuzzleUtil::Shuffle(game.Cells->GetPuzzleObjects(List<K>{K::COLOR_O}, false));
}

enum Deed { Becomes, Covered }; // turns into the new kind, or is covered by a piece of it

// An attack on one piece after another. Shows the effect, changes or covers the piece, and then holds it for a while.
constexpr struct PieceAttack {
    K Attack;
    PieceList (*Choose)(const PuzzleGame& game);
    Deed What;
    K Kind;
    int32_t Effect;
    float Each, Delay, Held, End; // seconds; End is counted from the time at which one more piece would follow
    int32_t Sound = 0;            // plays when the piece changes
    int32_t Grip = Loose;
    bool IsHeldAtOnce = false; // hold the pieces from the start, before they are covered
} PieceAttacks[] = {
    // The first row is also used for attacks without a row.
    {K::FRAME_BREATH, SomeColors, Becomes, K::FRAME_BREATH, Key::EfcPutFlame, 0, 0.33f, 1, 1.33f},
    {K::CRACK_GROUND, SomeColors, Becomes, K::CRACK_GROUND, Key::EfcBreakBlockDelete, 0, 0, 1, 1, Key::RC_SE_221},
    {K::ONIBI_1, SomeColors, Becomes, K::ONIBI_1, Key::EfcPutOnibi, 0, 0, 1, 1.33f},
    {K::HELLFIRE, LowColors, Becomes, K::HELLFIRE, Key::EfcPutFlame, 0.08f, 0.33f, 1, 1.33f},
    {K::FRAME_BREATH_BLUE, FootOfColumns, Becomes, K::FRAME_BREATH_BLUE, Key::EfcPutFlameBlue_template, 0.01f, 0.33f, 1,
     1.33f},
    {K::MUD, Sweeps, Becomes, K::MUD, Key::EfcPutMud, 0.04f, 0.3f, 0, 0.26f, Key::RC_SE_088},
    {K::GRAND_ROAR, ShareOfAll, Becomes, K::GRAND_ROAR, Key::EfcCrackRoar, 0, 0, 1, 0, Key::RC_SE_221},
    {K::PREDATION, AllOranges, Becomes, K::PREDATION, Key::EfcEvilFang_template, 0.1f, 0.8f, 0.3f, 1.6f,
     Key::RC_SE_221},
    {K::WATER_BULLET, SomeColors, Covered, K::WATER_BULLET, Key::EfcPutWaterSplash, 0, 0, 1, 1, Key::RC_SE_088, Holds},
    {K::ICE_BREATH, SomeColors, Covered, K::ICE_2, Key::EfcPutIce_template, 0, 0.5f, 0, 0.75f, 0, Follows | Holds,
     true},
    {K::BUBBLE, SomeColors, Covered, K::BUBBLE, Key::EfcPutBubble, 0, 0.75f, 0, 0.75f, 0, Follows | Holds, true},
    {K::POISON, SpecialsFirst, Covered, K::POISON, Key::EfcPutPoison, 0, 0.2f, 0.5f, 0.7f, Key::RC_SE_088, Follows},
    {K::PARALYSIS_NEEDLE, ColorsFirst, Covered, K::PARALYSIS, Key::EfcPutParalysis, 0.25f, 0, 0.5f, 0.5f,
     Key::RC_SE_053, Holds},
    {K::LIGHTNING_BLADE, TreasuresFirst, Covered, K::PARALYSIS, Key::EfcFlashBlade, 0.05f, 0, 0.5f, 0.5f,
     Key::RC_SE_053, Holds},
    {K::BLADE_FALL, AroundTreasures, Covered, K::BLADE_FALL, Key::EfcBladeFall_template, 0.05f, 0, 0.5f, 0.5f,
     Key::RC_SE_053, Holds},
};

void Do(const PieceAttack& row, PuzzleObject& piece) {
    if (row.What == Becomes) {
        Change(piece, row.Kind);
    } else if (!Cover(piece, row.Kind, row.Grip)) {
        if (row.IsHeldAtOnce && piece.mCapturedKind == row.Kind) piece.SetCapturedKind(K::NONE);
        return;
    }
    PuzzleUtil::PlaySE(piece.mPG, row.Sound);
    if (row.Held > 0) Hold(piece, row.Held);
}

// An attack that turns blocks of four pieces into one piece, or covers them with it.
constexpr struct BlockAttack {
    K Kind;
    int32_t Effect;
    float Delay, Held, End;
    Deed What = Becomes;
    bool IsOne = false, IsHeavy = false; // IsOne: only one block is hit. IsHeavy: the board shakes.
} BlockAttacks[] = {
    {K::SNOW_BALL, Key::EfcPutSnowBall, 0.33f, 1, 1.33f},
    {K::SNOW_MAN, Key::EfcPutSnowBall, 0.75f, 0, 1.33f},
    {K::SLIME_BULLET, Key::EfcPutBigWater_template, 0.33f, 0, 1.33f, Covered},
    {K::MEGA_ROCK_FALL, Key::EfcPutBigRock_template, 0.5f, 0, 1, Becomes, false, true},
    {K::WATER_VORTEX, Key::EfcPutWaterVortex_template, 0.5f, 0, 1, Becomes, true, true},
};

// True if the four pieces are at rest and not covered.
bool IsBlock(const PuzzleObject& anchor) {
    return std::ranges::all_of(IDX_X2Y2, [&](Vector2Int step) {
        PuzzleObject* piece = anchor.mPG.Cells->GetPuzzleObject(anchor.mBoardPos + step, PO_LAYER::NORMAL);
        return piece && piece->IsStay() && IsBare(*piece);
    });
}

void Do(const BlockAttack& row, PuzzleObject& piece) {
    piece.mActionPiecePlaying = false;
    if (!IsBlock(piece)) return; // the block may have changed meanwhile
    if (row.What == Covered) {
        piece.mPG.Placement->MakeSelectPlacePO(row.Kind, PO_LAYER::OVERLAY, piece.mBoardPos);
        return;
    }
    AttackTargets::changePuzzleObject(&piece, row.Kind);
    if (row.Held > 0) Hold(piece, row.Held);
    if (row.Kind == K::SNOW_MAN) {
        Later(piece, 0.25f, [](PuzzleObject& man) {
            PuzzleUtil::PlaySE(man.mPG, Key::RC_SE_187);
            Show(man.mPG, Key::EfcBreakSnowBall, man.mBoardPos, PO_SIZE::X2Y2);
        });
    }
    if (!row.IsHeavy) return;
    piece.mPG.Camera->BoardShake(1, 40, 0);
    PuzzleUtil::PlaySE(piece.mPG, Key::RC_SE_293);
}

// Chooses places for snowmen: as high as possible, in columns where they can fall off the board.
PieceList WhereSnowmenFall(const PuzzleGame& game, PieceList anchors) {
    List<Vector2Int> holes = List<Vector2Int>::Empty();
    for (const PuzzleBgObject* hole : game.Cells->mFallPoints) holes.Add(hole->mBoardPos);
    const List<Vector2Int> ways = game.Falls->GetFallPoints(holes, PO_SIZE::X2Y2);
    const int32_t top = game.Cells->FieldArraySizeY - 3;
    anchors.RemoveIf([&](const PuzzleObject* piece) {
        return piece->mBoardPos.y >= top || !ways.Find([&](Vector2Int way) { return way.x == piece->mBoardPos.x; });
    });
    anchors.Sort([](const PuzzleObject* a, const PuzzleObject* b) { return a->mBoardPos.y > b->mBoardPos.y; });
    return anchors;
}

} // namespace

float MonsterAttacks::HitPieces() {
    const auto* found = std::ranges::find(PieceAttacks, m_Attack, &PieceAttack::Attack);
    const PieceAttack& row = found == std::end(PieceAttacks) ? PieceAttacks[0] : *found;
    const PieceList pieces = row.Choose(mPG);
    float begin = 0;
    for (PuzzleObject* piece : pieces) {
        if (row.IsHeldAtOnce) piece->SetCapturedKind(row.Kind);
        Later(*piece, begin, [&row](PuzzleObject& target) { Show(target, row.Effect); });
        Later(*piece, begin + row.Delay, [&row](PuzzleObject& target) { Do(row, target); });
        begin += row.Each;
    }
    return pieces.IsEmpty() ? 0 : begin + row.End;
}

float MonsterAttacks::HitBlocks() {
    const BlockAttack& row = *std::ranges::find(BlockAttacks, m_Attack, &BlockAttack::Kind);
    PieceList anchors = PuzzleUtil::Shuffle(mPG.Jams->GetCanChangeJammerPOs(PO_SIZE::X2Y2, true, false));
    if (m_Attack == K::SNOW_MAN) anchors = WhereSnowmenFall(mPG, anchors);
    const int32_t most = row.IsOne ? 1 : Power();
    List<Vector2Int> taken = List<Vector2Int>::Empty();
    for (PuzzleObject* piece : anchors) {
        if (taken.Count() >= most) break;
        if (IsNearOne(taken, *piece) || !IsBlock(*piece)) continue;
        taken.Add(piece->mBoardPos);
        piece->mActionPiecePlaying = true;
        Show(mPG, row.Effect, piece->mBoardPos, PO_SIZE::X2Y2);
        Later(*piece, row.Delay, [&row](PuzzleObject& target) { Do(row, target); });
    }
    return taken.IsEmpty() ? 0 : row.End;
}
