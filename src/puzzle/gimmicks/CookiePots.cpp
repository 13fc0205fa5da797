/*
 * Collects filled pots during the turn and lets them all throw in one go.
 * SelectAndScatterCookiePot empties the list of waiting pots, lets Choose pick targets for each
 * pot, and starts one Throw per pot that found some. m_Throwing counts the throws still running,
 * so IsProcessing stays true from the moment a pot is filled until the last throw has ended.
 */
#include "puzzle/gimmicks/CookiePots.h"

#include "assets/AddressableKeyEnum.h"
#include "core/define/PieceKind.h"
#include "puzzle/PuzzleUtil.h"
#include "puzzle/board/BoardCells.h"
#include "puzzle/board/BoardPlacement.h"
#include "puzzle/gimmicks/PieceAct.h"
#include "puzzle/pieces/PieceEffects.h"
#include "puzzle/pieces/PieceGimmick.h"
#include "puzzle/pieces/PuzzleObjectGO.h"
#include "puzzle/pieces/views/GimmickAnime.h"
#include "puzzle/stage/StageClock.h"

using namespace Define::Puzzle;
using K = PO_KIND;

namespace {

constexpr K Taste = K::COLOR_P; // the colour of all cookies

// Tested twice: when a target is chosen, and again when it is to change, since the piece may have
// been destroyed or changed during the flight.
bool CanTake(const PuzzleObject& piece) {
    return piece.IsColor && !piece.IsSP() && piece.mMaterialID == 0 && piece.GetKind() != Taste && !piece.mDestroyed;
}

} // namespace

void CookiePots::Reset() {
    m_Full.Clear();
    m_Throwing = 0;
}

void CookiePots::AddFull(PuzzleObject& pot) {
    // A pot that is reported twice still throws once.
    if (!IsWaiting(pot)) m_Full.Add(&pot);
}

void CookiePots::SelectAndScatterCookiePot() {
    // The list is emptied first, so a pot that is filled from here on waits for the next call.
    const PieceList pots = std::exchange(m_Full, PieceList::Empty());
    PieceList taken = PieceList::Empty();
    for (PuzzleObject* pot : pots) {
        // Something else has destroyed the pot.
        if (pot->GetKind() != K::SEED_MAKER || pot->mDestroyed || pot->mHp > 0) continue;
        const PieceList targets = Choose(taken);
        // The targets of earlier pots are passed to Choose, so two pots don't aim at the same
        // piece.
        for (PuzzleObject* target : targets) taken.Add(target);
        PuzzleUtil::PlaySE(mPG, AddressableKeyEnum::RC_SE_169);
        // The pot gets its hits back even if it found no target, so it can be filled again.
        pot->mHp = PieceGimmick::StartHp(K::SEED_MAKER);
        pot->ChangeAppealAnime(GimmickAnime::ACT);
        // Throw resets the display otherwise, but it doesn't run without targets.
        if (targets.IsEmpty() && pot->mGO) pot->mGO->ResetDisplay();
        if (!targets.IsEmpty()) mPG.Clock->Run(Throw(*pot, targets));
    }
}

// Chooses up to three target pieces. For each, the search starts at a random cell.
PieceList CookiePots::Choose(const PieceList& taken) const {
    constexpr int32_t Cookies = 3;
    PieceList targets = PieceList::Empty();
    const List<Vector2Int> cells = mPG.Placement->GetCanMakePlaces({}, PO_SIZE::X1Y1, true);
    // Also keeps the remainder below from dividing by zero.
    if (cells.IsEmpty()) return targets;
    for (int32_t cookie = 0; cookie < Cookies; ++cookie) {
        const int32_t start = PuzzleUtil::Random(0, cells.Count());
        for (int32_t i = 0; i < cells.Count(); ++i) {
            // With 10 cells and a start of 8, the order is 8, 9, 0, 1 and so on up to 7. Each cell
            // is tried once, so a cookie goes without a target just when no suitable piece is
            // left, and the list may then hold fewer than three.
            const Vector2Int cell = cells[(start + i) % cells.Count()];
            PuzzleObject* piece = mPG.Cells->GetPuzzleObject(cell, PO_LAYER::NORMAL);
            const PuzzleObject* over = mPG.Cells->GetUpperOverlayPuzzleObject(cell.x, cell.y, true, true);
            if (!piece || !CanTake(*piece) || (over && (over->IsCoverPiece || over->IsJammer()))) continue;
            if (taken.Contains(piece) || targets.Contains(piece)) continue;
            targets.Add(piece);
            break;
        }
    }
    return targets;
}

// Throws the cookies one after the other. All target pieces change at the same time.
Steps<float> CookiePots::Throw(PuzzleObject& pot, PieceList targets) {
    constexpr float Delay = 1 / 3.0f, Between = 1 / 15.0f, FlightTime = 0.5f, Rest = 0.15f, Whole = 0.9166667f,
                    UntilMatched = 0.5f;
    ++m_Throwing;
    {
        const PieceAct act(pot);
        co_yield Delay;
        if (act && pot.mGO) pot.mGO->ResetDisplay();
        float passed = Delay;
        for (const PuzzleObject* target : targets) {
            // The last argument is at least Rest. For the first cookie, 0.917 - 0.333 - 0.5 leaves
            // 0.083, so 0.15 is used, and later cookies have even less left.
            if (act)
                PieceEffects::MakeCookiePotScatterEffect(pot, "piece_cookie_scatter", target->CellCoords(), FlightTime,
                                                         std::max(Whole - passed - FlightTime, Rest));
            co_yield Between;
            passed += Between;
        }
        // Fills up to the same total for any number of cookies. Three cookies have used 0.333 + 3
        // * 0.067 = 0.533, which leaves 0.383.
        co_yield Whole - passed;
        for (PuzzleObject* target : targets)
            if (CanTake(*target))
                target->OnChangeKindRequest({.By = {pot.mMatchID, pot.mCrushInfo.mTrgID, pot.mCrushInfo.mTrgPos,
                                                    PuzzleUtil::GetCrushUniqueNumber()},
                                             .Kind = Taste,
                                             .mCrushReason = CRUSHREASON::NONE});
    }
    // The throw still counts as running for a while after the change, so IsProcessing covers the
    // matches that the new colours may cause.
    co_yield UntilMatched;
    --m_Throwing;
}
