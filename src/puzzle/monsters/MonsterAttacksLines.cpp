// The attacks of monsters on lines, columns and rows.
#include "assets/AddressableKeyEnum.h"
#include "core/define/PieceKind.h"
#include "puzzle/PuzzleUtil.h"
#include "puzzle/board/AttackTargets.h"
#include "puzzle/board/BoardCells.h"
#include "puzzle/boosters/Boosters.h"
#include "puzzle/gimmicks/JammerChanges.h"
#include "puzzle/monsters/AttackSteps.h"
#include "puzzle/monsters/MonsterAttacks.h"
#include "puzzle/pieces/PuzzleObject.h"

using namespace Define::Puzzle;
using namespace AttackSteps;
using K = PO_KIND;
namespace Key = AddressableKeyEnum;

namespace {

const List<int32_t>& Straight() {
    static const List<int32_t> offsets = List<int32_t>::Empty();
    return offsets;
}

// Returns the offsets of a zigzag row: every second column is one cell higher.
const List<int32_t>& Zigzag() {
    static const List<int32_t> offsets = {0, 1, 0, 1, 0, 1, 0, 1, 0, 1, 0, 1, 0, 1, 0, 1};
    return offsets;
}

// AngryBeam counts these kinds to choose its rows, and then burns them along with the other pieces
// it finds there.
const List<K>& WorthBurning() {
    static const List<K> kinds = {K::DOLL_A,        K::DOLL_B,        K::DOLL_C,        K::SHELL,
                                  K::BLUE_BERRY_01, K::BLUE_BERRY_02, K::BLUE_BERRY_03, K::BLINDFOLDER};
    return kinds;
}

// Accepts null, so that the result of a cell lookup can be passed directly. Special pieces only
// count if isSpecialOK is set; either way the piece must be uncovered, free and at rest.
bool IsBreakable(const PuzzleObject* piece, bool isSpecialOK) {
    return piece && (piece->IsColor || (isSpecialOK && piece->IsSP())) && piece->mMaterialID == 0 && !piece->mCoverd &&
           !piece->IsCaptured() && !piece->mIsCrushProcessing && piece->IsStay();
}

// Returns the piece and up to two pieces above it. For a coloured piece, returns nothing if the line has less than
// three pieces.
PieceList LineFrom(PuzzleObject& piece, bool isSpecialOK) {
    PieceList line = {&piece};
    for (int32_t up = 1; up <= 2; ++up) {
        PuzzleObject* above = piece.mPG.Cells->GetPuzzleObject(piece.mBoardPos + Vector2Int(0, up), PO_LAYER::NORMAL);
        // An unsuitable piece is left out but does not end the search, so the line of a special
        // piece can consist of the heights 0 and 2.
        if (IsBreakable(above, isSpecialOK)) line.Add(above);
    }
    return piece.IsColor && line.Count() < 3 ? PieceList::Empty() : line;
}

// An attack on lines of three pieces, one line after the other. Each piece of a line has its own delay.
constexpr struct LineAttack {
    // Wait and After are indexed by the height of a piece above the foot of its line, 0 to 2. The
    // somersaults wait 0.08, 0.28 and 0.52 seconds and so strike from the bottom up; the slam
    // waits 0.32, 0.17 and 0.06 and strikes from the top down.
    int32_t Effect;
    bool IsSpecialOK, IsPoisonous;
    float Wait[3], After[3];
    bool IsSlow = false; // takes the same time even if nothing is hit
} SomersaultLine{Key::EfcBreakSomersault, false, false, {0.08f, 0.28f, 0.52f}, {0.6f, 0, 0}},
    PoisonLine{Key::EfcBreakSomersaultPoison_template, false, true, {0.08f, 0.28f, 0.52f}, {0.6f, 0, 0}, true},
    SlamLine{Key::EfcSwingDown_template, true, false, {0.32f, 0.17f, 0.06f}, {0.4f, 0.4f, 0.4f}, true};

// Poisons the whole column and not just the three pieces of the line. Pieces that are covered,
// captured, moving or being crushed are left as they are.
void PoisonColumn(const PuzzleGame& game, int32_t x) {
    PuzzleUtil::PlaySE(game, Key::RC_SE_088);
    for (PuzzleObject* piece : game.Cells->GetPuzzleObjectsCol(x, PO_LAYER::NORMAL))
        if (!piece->mCoverd && !piece->IsCaptured() && !piece->mIsCrushProcessing && piece->IsStay())
            Cover(*piece, K::POISON, Follows);
}

float StrikeLines(const PuzzleGame& game, const LineAttack& attack) {
    // Special pieces come first, so the power is spent on them before any coloured piece starts a
    // line.
    PieceList candidates = Specials(game);
    for (PuzzleObject* piece : Colors(game)) candidates.Add(piece);
    int32_t left = Power();
    bool hasHit = false;
    for (PuzzleObject* piece : candidates) {
        if (left == 0) break;
        const PieceList line = piece->IsCrushing() ? PieceList::Empty() : LineFrom(*piece, attack.IsSpecialOK);
        // A candidate without a line does not use up power; only a struck line lowers the count.
        if (line.IsEmpty()) continue;
        if (attack.IsPoisonous) PoisonColumn(game, piece->mBoardPos.x);
        for (PuzzleObject* hit : line) {
            // Lies between 0 and 2, because LineFrom only looks up to two cells straight up. The
            // arrays of the attack rely on this.
            const int32_t i = hit->mBoardPos.y - piece->mBoardPos.y;
            // Slow attacks show the effect on each piece of the line, the others once at its foot.
            if (i == 0 || attack.IsSlow) Show(*hit, attack.Effect);
            Crush(*hit, attack.Wait[i], attack.After[i]);
        }
        hasHit = true;
        --left;
    }
    return hasHit || attack.IsSlow ? 1 : 0;
}

// Shows the effect in the middle of the row, since it is as wide as the board.
void ShowRow(PuzzleGame& game, int32_t effect, int32_t row) {
    const BoardCells::Area area = game.Cells->PhaseArea();
    Show(game, effect, {(area.Min.x + area.Max.x) / 2, row});
}

void ShowColumn(PuzzleGame& game, int32_t effect, int32_t x) {
    const BoardCells::Area area = game.Cells->PhaseArea();
    Show(game, effect, {x, (area.Min.y + area.Max.y) / 2});
}

} // namespace

float MonsterAttacks::Somersault() { return StrikeLines(mPG, SomersaultLine); }
float MonsterAttacks::PoisonSomersault() { return StrikeLines(mPG, PoisonLine); }
float MonsterAttacks::FadeTailSlam() { return StrikeLines(mPG, SlamLine); }

// Strikes the columns with the most special pieces.
float MonsterAttacks::PhantomDive() {
    List<Vector2Int> columns = List<Vector2Int>::Empty(); // x is the column, y its number of special pieces
    // Coloured pieces are added so that columns without special pieces are listed too, with the
    // number 0. They are struck if power is left after the better columns.
    PieceList pieces = Specials(mPG);
    for (PuzzleObject* piece : Colors(mPG)) pieces.Add(piece);
    for (const PuzzleObject* piece : pieces) {
        // The first piece of a column creates its entry, and each special piece then adds 1. A
        // column with two special and five coloured pieces ends with 2.
        Vector2Int* column = columns.Find([&](Vector2Int at) { return at.x == piece->mBoardPos.x; });
        (column ? *column : columns.Add({piece->mBoardPos.x, 0})).y += piece->IsSP();
    }
    columns.Sort([](Vector2Int a, Vector2Int b) { return a.y > b.y; });
    float delay = 0;
    int32_t left = Power();
    for (const Vector2Int column : columns) {
        if (--left < 0) break;
        // Only the sounds are staggered, by 0.1 seconds per column. The effects start together,
        // and all pieces are crushed with the same delay of 0.5 seconds.
        Later(mPG, delay, [this] { PuzzleUtil::PlaySE(mPG, Key::RC_SE_051); });
        delay += 0.1f;
        ShowColumn(mPG, Key::EfcAttackColumn, column.x);
        for (PuzzleObject* piece : mPG.Cells->GetPuzzleObjectsCol(column.x, PO_LAYER::NORMAL))
            if (piece->IsColor || piece->IsSP()) Crush(*piece, 0.5f, 0);
    }
    return 0;
}

// Holds a piece for a second only if the cover could be placed, so pieces that refuse it stay
// free.
void MonsterAttacks::Paralyse(const PieceList& pieces) {
    for (PuzzleObject* piece : pieces)
        if (Cover(*piece, K::PARALYSIS, Holds)) Hold(*piece, 1);
}

// Strikes the columns with the most changeable special pieces. Shuffling before the sort keeps
// columns with equal numbers from always coming in the same order.
float MonsterAttacks::Thunder() {
    List<JammerChanges::ChangeJammerColumnData> columns =
        PuzzleUtil::Shuffle(mPG.Jams->GetCanChangeJammerColumnDatas());
    columns.Sort([](const auto& a, const auto& b) { return a.canChangeSPCount > b.canChangeSPCount; });
    // The loop uses this as an index limit, so it must not exceed the number of columns, which is
    // why that number is passed to Power.
    const int32_t count = Power(columns.Count());
    for (int32_t i = 0; i < count; ++i) {
        ShowColumn(mPG, Key::EfcThunder, columns[i].targetPOPosX);
        Paralyse(columns[i].canChangePOs);
        PuzzleUtil::PlaySE(mPG, Key::RC_SE_139);
    }
    return count > 0 ? 1 : 0;
}

// Strikes neighbouring columns from a random start and paralyses the pieces that a booster could
// change. A column without such pieces still shows the effect, but plays no sound and adds no
// duration.
float MonsterAttacks::LightningPillar() {
    const PieceList all = mPG.Cells->GetPuzzleObjects(List<K>::Empty(), false);
    if (all.IsEmpty()) return 0;
    const int32_t min = all.First()->mBoardPos.x, max = all.Last()->mBoardPos.x; // the list is sorted by column
    // With two columns or fewer there is no range to draw from, so the first one is taken: for
    // columns 3 and 4, max - 1 is 3, which is not above min.
    const int32_t start = max - 1 > min ? PuzzleUtil::Random(min, max - 1) : min;
    bool hasHit = false;
    // Cut off after the last column. With start 5, a power of 4 and max 6, the end is 7 and only
    // columns 5 and 6 are struck.
    for (int32_t x = start, end = std::min(start + Power(), max + 1); x < end; ++x) {
        ShowColumn(mPG, Key::EfcThunderVertical_template, x);
        PieceList pieces = AttackTargets::GetPuzzleObjectsByColumn(mPG, x, false);
        pieces.RemoveIf([this](const PuzzleObject* piece) {
            return !mPG.InStageBoosters->CanBoosterChangeForm(piece->mBoardPos.x, piece->mBoardPos.y, true, true,
                                                              false);
        });
        Paralyse(pieces);
        if (!pieces.IsEmpty()) PuzzleUtil::PlaySE(mPG, Key::RC_SE_139);
        hasHit = hasHit || !pieces.IsEmpty();
    }
    return hasHit ? 1 : 0;
}

// Returns rows in which pieces can be hit. Checks up to ten rows, each three above the last one.
List<int32_t> MonsterAttacks::RowsWithPieces(int32_t rows) const {
    List<int32_t> found = List<int32_t>::Empty();
    // Without rows, the modulo below would divide by zero.
    if (rows < 1) return found;
    int32_t row = PuzzleUtil::Random(0, rows);
    // Ten looks can come back to a row: with 8 rows, the ninth look is at the first row again. The
    // check with Contains keeps such a row from being listed twice.
    for (int32_t looks = 10; looks > 0; --looks, row = (row + 3) % rows)
        if (!found.Contains(row + 1) &&
            !AttackTargets::GetPuzzleObjectsByRow(mPG, row + 1, Straight(), false).IsEmpty())
            found.Add(row + 1);
    return found;
}

float MonsterAttacks::ThunderBolt() {
    const int32_t rows = mPG.Cells->PhaseArea().Max.y - 2;
    // With fewer than three rows, the random range below would be empty.
    if (rows < 3) return 0;
    int32_t row = 0;
    for (int32_t looks = 10; looks > 0; --looks) {
        row = PuzzleUtil::Random(0, rows - 2);
        if (!AttackTargets::GetPuzzleObjectsByRow(mPG, row, Zigzag(), false).IsEmpty()) break;
    }
    // The modulo keeps row at rows - 2 or less, so that the zigzag, which reaches one cell above
    // row + 1, stays within rows. With 8 rows, row 5 is followed by 8 % 7 = 1.
    for (int32_t left = Power(rows); left > 0; --left, row = (row + 3) % (rows - 1)) {
        ShowRow(mPG, Key::EfcThunderHorizontal_template, row + 1);
        Paralyse(AttackTargets::GetPuzzleObjectsByRow(mPG, row + 1, Zigzag(), false));
    }
    PuzzleUtil::PlaySE(mPG, Key::RC_SE_139);
    return 0;
}

// Burns rows in the lower part of the board only: a height of 8 passes 5 to RowsWithPieces.
// Strikes fewer rows than the power allows if fewer have pieces.
float MonsterAttacks::TailWhip() {
    const int32_t height = mPG.Cells->PhaseArea().Max.y - 2;
    PuzzleUtil::PlaySE(mPG, Key::RC_SE_053);
    int32_t left = Power(height);
    for (const int32_t row : RowsWithPieces(height / 2 + 1)) {
        if (--left < 0) break;
        ShowRow(mPG, Key::EfcFireSlashHorizontal_template, row);
        for (PuzzleObject* piece : AttackTargets::GetPuzzleObjectsByRow(mPG, row, Straight(), false))
            Change(*piece, K::FRAME_BREATH);
    }
    Later(mPG, 0.3f, [this] { PuzzleUtil::PlaySE(mPG, Key::RC_SE_139); });
    return 0.3f;
}

// Works like TailWhip, but draws from the full height and covers the pieces with ice instead of
// replacing them.
float MonsterAttacks::IceBreathHorizontal() {
    const int32_t rows = mPG.Cells->PhaseArea().Max.y - 2;
    PuzzleUtil::PlaySE(mPG, Key::RC_SE_053);
    int32_t left = Power(rows);
    for (const int32_t row : RowsWithPieces(rows)) {
        if (--left < 0) break;
        ShowRow(mPG, Key::EfcIceBreathHorizontal_template, row);
        for (PuzzleObject* piece : AttackTargets::GetPuzzleObjectsByRow(mPG, row, Straight(), false))
            Cover(*piece, K::ICE_1, Follows | Holds);
    }
    Later(mPG, 0.3f, [this] { PuzzleUtil::PlaySE(mPG, Key::RC_SE_139); });
    return 0.3f;
}

// Strikes a band of up to three rows, where the player loses most.
float MonsterAttacks::AngryBeam() {
    const int32_t top = mPG.Cells->PhaseArea().Max.y - 1;
    // The limits match the three effects below, one for each width.
    const int32_t width = std::clamp(Power(top), 1, 3);
    // No start row would be left for the band, as starts run from 1 to top - width.
    if (top <= width) return 0;
    const auto worth = [this](int32_t row) {
        return AttackTargets::GetPuzzleObjectKindsByRow(mPG, row, WorthBurning(), Straight());
    };
    // The random start is kept if no band holds anything worth burning.
    int32_t chosen = PuzzleUtil::Random(1, top - width + 1), most = 0;
    for (int32_t start = 1; start <= top - width; ++start) {
        int32_t count = 0;
        for (int32_t row = start; row < start + width; ++row) count += worth(row).Count();
        // Only a larger count replaces the choice, so the lowest of several equal bands wins.
        if (count > most) chosen = start, most = count;
    }
    constexpr int32_t Effects[] = {Key::EfcBeamHorizontal_1_template, Key::EfcBeamHorizontal_2_template,
                                   Key::EfcBeamHorizontal_3_template};
    // Centres the effect on the band: row 5 for the rows 4 to 6. A band of two rows uses its upper
    // one.
    ShowRow(mPG, Effects[width - 1], chosen + width / 2);
    for (int32_t row = chosen; row < chosen + width; ++row) {
        // The valuable pieces are burnt by kind first, then whatever the general search finds in
        // the same row.
        for (PuzzleObject* piece : worth(row)) Change(*piece, K::CHARCOAL);
        for (PuzzleObject* piece : AttackTargets::GetPuzzleObjectsByRow(mPG, row, Straight(), true))
            Change(*piece, K::CHARCOAL);
    }
    PuzzleUtil::PlaySE(mPG, Key::RC_SE_139);
    return 0;
}
