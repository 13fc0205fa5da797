/*
 * Moves the pieces that monsters leave on the board on from turn to turn: they wear off, burst,
 * spread, take aim or make mud. Progress runs these steps in a fixed order, and its result tells
 * whether a piece that is to be awaited expired or a fire burst. Expire and EndTurn share the
 * table Wearings: EndTurn lowers the counts of some rows, which Expire finds used up in the next
 * Progress, while Expire lowers the others itself. ClearAtWin runs the same Expire without regard
 * to counts. Swamps keep a separate count of turns.
 */
#include "puzzle/monsters/DebuffPieces.h"

#include "assets/AddressableKeyEnum.h"
#include "core/define/PieceKind.h"
#include "design/puzzle/PuzzleStageData.h"
#include "puzzle/PuzzleUtil.h"
#include "puzzle/board/BoardCells.h"
#include "puzzle/board/BoardPlacement.h"
#include "puzzle/boosters/Boosters.h"
#include "puzzle/define/Tables.h"
#include "puzzle/gimmicks/JammerChanges.h"
#include "puzzle/monsters/AttackSteps.h"
#include "puzzle/monsters/MonsterAttacks.h"
#include "puzzle/pieces/PieceGimmick.h"
#include "puzzle/pieces/PuzzleObject.h"
#include "puzzle/stage/PuzzleAdapterBase.h"
#include "puzzle/stage/StageTurns.h"
#include "session/StageContext.h"

using namespace Define::Puzzle;
using namespace AttackSteps;
using K = PO_KIND;
using STATE = PuzzleObject::STATE;
namespace Key = AddressableKeyEnum;

namespace {

// The ids of monsters with special rules.
enum MonsterKind { Needles = 22, BlueFire = 35, Ice1 = 10, Ice2 = 36 };

// Returns 0 without stage data, which matches none of the kinds above, so no special rule applies.
int32_t Monster() {
    const Shared<PuzzleStageData> stage = GetStageContext().mPuzzleStageParData;
    return stage ? stage->mMonsterKind : 0;
}

// Pieces that wear off. With IsCountedAtEnd, they count down at the end of a turn and disappear in the next one.
// Covered pieces wait.
constexpr struct Wearing {
    K Kind;
    PO_LAYER Layer;
    // Expire returns true if it reached the crush of a piece whose row has IsAwaited.
    bool IsCountedAtEnd, IsAwaited;
    CRUSHREASON Reason;
    float Wait, After;
    // Expire(true) passes over rows without this, so poison and slimes stay on the board.
    bool IsGoneAtWin;
} Wearings[] = {
    {K::CRACK_GROUND, PO_LAYER::NORMAL, true, true, CRUSHREASON::MONSTER_ATTACK, 0.5f, 0, true},
    {K::GRAND_ROAR, PO_LAYER::NORMAL, true, true, CRUSHREASON::MONSTER_ATTACK, 0.5f, 0, true},
    {K::POISON, PO_LAYER::OVERLAY, false, true, CRUSHREASON::NORMAL, 0, 0, false},
    {K::PARALYSIS, PO_LAYER::OVERLAY, true, false, CRUSHREASON::NORMAL, 0, 0, true},
    {K::FLASH, PO_LAYER::SPECIAL, false, false, CRUSHREASON::NONE, 0, 0, true},
    {K::SLIME, PO_LAYER::UNDERLAY, false, false, CRUSHREASON::NORMAL, 0, 0.5f, false},
    {K::POWER_SLIME, PO_LAYER::UNDERLAY, false, false, CRUSHREASON::NORMAL, 0, 0.5f, false},
};

bool IsSlime(K kind) { return kind == K::SLIME || kind == K::POWER_SLIME; }

// Such a piece must not be crushed now. It's tried again in a later call.
bool IsBusy(const PuzzleObject& piece) { return piece.mState == STATE::BIRTH || piece.IsCrushing(); }

// Slimes also have hit points, since they can burst several times.
int32_t& CountOf(PuzzleObject& piece) { return IsSlime(piece.GetKind()) ? piece.mGimmick.TurnsLeft : piece.mHp; }

// A slime stops at 0. Other kinds may go below it, which does no harm because Expire only asks
// whether the count is above 0.
void CountDown(PuzzleObject& piece) {
    int32_t& count = CountOf(piece);
    if (IsSlime(piece.GetKind()) && count == 0) return;
    --count;
    piece.ResetDisplay();
}

} // namespace

// Crushes pieces whose count is used up, or with isAll those of all rows with IsGoneAtWin,
// whatever their count. A poison at 1 is lowered to 0 and crushed in the same call. A paralysis at
// 1 is lowered by EndTurn, and crushed in the next call.
bool DebuffPieces::Expire(bool isAll) {
    bool isAwaited = false;
    for (const Wearing& row : Wearings) {
        if (isAll && !row.IsGoneAtWin) continue;
        for (PuzzleObject* piece : mPG.Cells->GetPuzzleObjects(row.Kind, row.Layer)) {
            // Rows counted at the end of the turn skip covered pieces, the others skip busy ones.
            // Slimes are the exception: a busy slime still loses a turn, and the next test but one
            // then keeps it from being crushed.
            if (row.IsCountedAtEnd ? piece->mCoverd : IsBusy(*piece) && !IsSlime(row.Kind)) continue;
            if (!row.IsCountedAtEnd && !isAll) CountDown(*piece);
            if ((CountOf(*piece) > 0 && !isAll) || IsBusy(*piece)) continue;
            // The turns of a slime are separate from its hit points, so these may be 0 when its
            // time is up. It enters the crush with at least 1.
            if (IsSlime(row.Kind)) piece->mHp = std::max(piece->mHp, 1);
            if (Crush(*piece, row.Wait, row.After, row.Reason)) PieceGimmick::ShowHealing(*piece);
            isAwaited = isAwaited || row.IsAwaited;
        }
    }
    return isAwaited;
}

// Both results are stored before they are combined. Written as one expression with ||, an expired
// piece would keep the fires from bursting.
bool DebuffPieces::Progress() {
    const bool hasExpired = Expire(false);
    const bool hasBurst = ProgressFires();
    AimNeedles();
    // Blue fire rests in a turn in which the monster attacks.
    if (!mPG.PuzzleAdapter->IsAttackFromMonsterCurrentTurn()) SpreadBlueFire();
    return hasExpired || hasBurst;
}

void DebuffPieces::EndTurn() {
    for (const Wearing& row : Wearings)
        if (row.IsCountedAtEnd)
            for (PuzzleObject* piece : mPG.Cells->GetPuzzleObjects(row.Kind, row.Layer))
                if (!piece->mCoverd) CountDown(*piece);
}

void DebuffPieces::ClearAtWin() {
    Expire(true);
    // The vortex has no row in Wearings, so Expire doesn't reach it.
    for (PuzzleObject* vortex : mPG.Cells->GetPuzzleObjects(K::WATER_VORTEX, PO_LAYER::NORMAL))
        if (!IsBusy(*vortex)) PieceGimmick::CrushWithMonster(*vortex);
}

// Fires that have turned red burst, and turn the pieces around them into charcoal.
bool DebuffPieces::ProgressFires() {
    bool hasBurst = false;
    for (PuzzleObject* fire : mPG.Cells->GetPuzzleObjects(K::ONIBI_2, PO_LAYER::NORMAL)) {
        if (fire->mCoverd) continue;
        hasBurst = true;
        Show(*fire, Key::EfcBreakOnibi);
        PuzzleUtil::PlaySE(mPG, Key::RC_SE_139);
        for (const Vector2Int step : IDX_X3Y3_CENTER) {
            const Vector2Int cell = fire->mBoardPos + step;
            // The fire's own cell, step (0, 0), skips the test, so the fire always becomes
            // charcoal itself. For its neighbours the test must come first, because the piece is
            // used below without a check for null.
            if (step != Vector2Int() && !mPG.InStageBoosters->CanBoosterChangeForm(cell.x, cell.y, true, true, false))
                continue;
            PuzzleObject* piece = mPG.Cells->GetPuzzleObject(cell, PO_LAYER::NORMAL);
            Change(*piece, K::CHARCOAL);
            Hold(*piece, 1);
        }
    }
    // Runs after the loop over red fires, so a fire that turns red now has until the next call
    // before it bursts. Covered or moving fires don't turn yet.
    for (PuzzleObject* fire : mPG.Cells->GetPuzzleObjects(K::ONIBI_1, PO_LAYER::NORMAL)) {
        if (fire->mCoverd || fire->mState != STATE::STAY) continue;
        fire->SetKind(K::ONIBI_2);
        fire->ResetDisplay();
    }
    return hasBurst;
}

void DebuffPieces::SpreadBlueFire() {
    if (Monster() != BlueFire) return;
    bool hasSpread = false;
    for (const PuzzleObject* fire : mPG.Cells->GetPuzzleObjects(K::FRAME_BREATH_BLUE, PO_LAYER::NORMAL)) {
        // Fire climbs by one cell: from (4, 3) it can reach only (4, 4).
        const Vector2Int above = fire->mBoardPos + Vector2Int(0, 1);
        if (!mPG.Jams->CanJammerChangeForm(above.x, above.y, false)) continue;
        PuzzleObject* piece = mPG.Cells->GetPuzzleObject(above, PO_LAYER::NORMAL);
        Change(*piece, K::FRAME_BREATH_BLUE);
        Hold(*piece, 1);
        hasSpread = true;
    }
    // One sound for the whole spread, however many fires took part.
    if (hasSpread) PuzzleUtil::PlaySE(mPG, Key::RC_SE_404);
}

void DebuffPieces::AimNeedles() {
    using Mode = MonsterAttacks::NeedleMode;
    // The mode advances by at most one step in a call. From Idle the first call only switches to
    // Targeting, and the second sets the counter to 0. In any other mode, the aim starts again
    // once no target is left on the board, with the monster's timer reset.
    if (Monster() != Needles || !mPG.PuzzleAdapter->IsMonsterQuest()) return;
    Mode& mode = mPG.Attacks->mNeedleMode;
    if (mode == Mode::Targeting) {
        mPG.PuzzleAdapter->SetCountDownCounter(0);
    } else if (mode == Mode::Idle) {
        mode = Mode::Targeting;
    } else if (mPG.Cells->GetPuzzleObjects(K::NEEDLE_TARGET, PO_LAYER::OVERLAY).IsEmpty()) {
        mode = Mode::Targeting;
        mPG.PuzzleAdapter->ResetCountDownMonsterTimer();
    }
}

PieceList DebuffPieces::GetMonsterPuzzleObjects() const {
    // A copy, so callers can crush pieces while they walk through the result.
    PieceList pieces = mPG.Cells->mPObjList;
    pieces.RemoveIf(
        [](const PuzzleObject* piece) { return piece->mDestroyed || !PieceGimmick::IsOfMonster(piece->GetKind()); });
    return pieces;
}

void DebuffPieces::MonsterAttackPieceAllDelete() {
    // Ice stays on the board unless the monster is one of the two ice kinds.
    const bool isIceToo = Monster() == Ice1 || Monster() == Ice2;
    for (PuzzleObject* piece : GetMonsterPuzzleObjects())
        if (isIceToo || (piece->GetKind() != K::ICE_1 && piece->GetKind() != K::ICE_2))
            PieceGimmick::CrushWithMonster(*piece);
    mPG.Turns->mTurnProcessCheckRequest = true;
}

// The two kinds lie on different layers, so each is looked up on its own, at the piece's position
// only.
bool DebuffPieces::IsBlinded(const PuzzleObject& po) const {
    const auto lies = [&](K kind, PO_LAYER layer) {
        const PuzzleObject* over = mPG.Cells->GetPuzzleObject(po.mBoardPos, layer);
        return over && over->GetKind() == kind;
    };
    return lies(K::FLASH, PO_LAYER::SPECIAL) || lies(K::SLIME_BULLET, PO_LAYER::OVERLAY);
}

// Swamps

PieceList DebuffPieces::Swamps() const {
    // Filters a copy of the board's list. A swamp that is being crushed or isn't at rest is left
    // out, so it neither counts a turn nor makes mud.
    PieceList swamps = mPG.Cells->mPObjList;
    swamps.RemoveIf([](const PuzzleObject* piece) {
        return !piece->IsSwamp || piece->mLayer != PO_LAYER::UNDERLAY || piece->mDestroyed || piece->mCrushed ||
               !piece->IsStay();
    });
    return swamps;
}

void DebuffPieces::CountSwamps() {
    for (PuzzleObject* swamp : Swamps()) swamp->CountSwampTurn();
}

void DebuffPieces::SwampMakeMuds() {
    float delay = 0;
    int32_t tried = 0;
    for (PuzzleObject* swamp : Swamps()) {
        if (!swamp->IsSwampMakeMud()) continue;
        // Reset before the attempt: a swamp whose cell can't take mud starts its count again too.
        swamp->ResetSwampTurn();
        // The delay grows only when mud is made, but each attempt counts for the sound. If the
        // second of three swamps fails, the others get the delays 0 and 0.025, and both are heard,
        // as attempts 0 and 2.
        if (MakeMud(swamp->mBoardPos, delay, tried++ % 2 == 0)) delay += 0.025f;
    }
}

bool DebuffPieces::MakeMud(Vector2Int cell, float delay, bool isHeard) {
    PuzzleObject* piece = mPG.Cells->GetPuzzleObject(cell, PO_LAYER::NORMAL);
    // An occupied cell needs a piece that may be changed, an empty one needs room for a new piece.
    const bool canBe = piece
                           ? mPG.Jams->CanJammerChangeForm(cell.x, cell.y, false)
                           : mPG.Placement->IsPlacable(cell.x, cell.y, PO_LAYER::NORMAL, PO_SIZE::X1Y1, nullptr, false);
    if (!canBe) return false;
    // Cell and sound are captured by value, since the action can run after this method has
    // returned. The change below gets the same delay, so that effect and mud appear together.
    Later(mPG, delay, [this, cell, isHeard] {
        Show(mPG, Key::EfcPutSwampMud_template, cell);
        if (isHeard) PuzzleUtil::PlaySE(mPG, Key::RC_SE_438);
    });
    if (piece) Change(*piece, K::MUD, CRUSHREASON::SWAMP, delay);
    else mPG.Placement->CreatePuzzleObject(K::MUD, PO_FORM::NORMAL, cell, PO_LAYER::NORMAL, delay, false);
    return true;
}
