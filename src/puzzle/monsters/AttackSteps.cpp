/*
 * Picks target pieces in random order, and changes, crushes, covers or holds them. Change and
 * Crush send the piece a request built around a new hit, and the piece carries it out. Delayed
 * work goes through Later, whose version for pieces checks that the piece is still the same one,
 * and Hold relies on it to release the piece. Nothing is stored here: the game is passed in or
 * reached through the piece.
 */
#include "puzzle/monsters/AttackSteps.h"

#include "core/define/PieceKind.h"
#include "design/puzzle/PuzzleStageData.h"
#include "puzzle/PuzzleUtil.h"
#include "puzzle/board/BoardCells.h"
#include "puzzle/board/BoardPlacement.h"
#include "puzzle/board/Matching.h"
#include "puzzle/effects/PuzzleEffects.h"
#include "puzzle/gimmicks/JammerChanges.h"
#include "puzzle/pieces/PuzzleObject.h"
#include "puzzle/special/SpecialSelection.h"
#include "puzzle/stage/StageClock.h"
#include "session/StageContext.h"

using namespace Define::Puzzle;
using K = PO_KIND;

namespace {

// Draws new trigger and crush numbers at each call, so pieces struck by the same attack don't
// share a hit.
Trigger NewHit(const PuzzleObject& piece) {
    return {piece.mPG.Matches->GetMatchID(), PuzzleUtil::GetTriggerUniqueNumber(), piece.mBoardPos,
            PuzzleUtil::GetCrushUniqueNumber()};
}

} // namespace

// The range may be given in either order: (5, 3) calls Random(3, 6). The limit is applied after
// the draw, so results above it become the limit itself instead of being drawn again. The default
// for a stage without data is limited too.
int32_t AttackSteps::Power(int32_t atMost) {
    const Shared<PuzzleStageData> stage = GetStageContext().mPuzzleStageParData;
    if (!stage) return std::min(PuzzleStageData::MONSTER_ATTACK_POWER_DEFAULT, atMost);
    const Vector2Int range = stage->mMonsterAttackPowerRange;
    return std::min(PuzzleUtil::Random(std::min(range.x, range.y), std::max(range.x, range.y) + 1), atMost);
}

PieceList AttackSteps::Specials(const PuzzleGame& game) {
    return PuzzleUtil::Shuffle(game.Selection->GetCanUseSPPOs());
}

PieceList AttackSteps::Colors(const PuzzleGame& game) {
    return PuzzleUtil::Shuffle(game.Jams->GetCanChangeJammerPOs(PO_SIZE::X1Y1, false, false));
}

PieceList AttackSteps::Treasures(const PuzzleGame& game) {
    return PuzzleUtil::Shuffle(game.Cells->GetPuzzleObjects({K::DOLL_A, K::DOLL_B, K::DOLL_C, K::SHELL}, false));
}

bool AttackSteps::IsBare(const PuzzleObject& piece) {
    return !piece.mPG.Cells->GetPuzzleObject(piece.mBoardPos, PO_LAYER::OVERLAY);
}

// Two blocks of 2x2 overlap if their positions differ by at most 1 on both axes. Blocks at (3, 3)
// and (4, 4) share a cell, those at (3, 3) and (5, 3) don't.
bool AttackSteps::IsNearOne(const List<Vector2Int>& cells, const PuzzleObject& piece) {
    return cells.Find([&](Vector2Int cell) {
        const Vector2Int away = cell - piece.mBoardPos;
        return std::abs(away.x) <= 1 && std::abs(away.y) <= 1;
    }) != nullptr;
}

void AttackSteps::Change(PuzzleObject& piece, K kind, CRUSHREASON reason, float wait) {
    piece.OnChangeKindRequest({.By = NewHit(piece), .Kind = kind, .mCrushReason = reason, .mWaitTime = wait});
}

// Returns the piece's own answer to the request, which DebuffPieces uses to show the healing only
// for a crush that was accepted.
bool AttackSteps::Crush(PuzzleObject& piece, float wait, float after, CRUSHREASON reason, int32_t option) {
    return piece.OnCrushRequest({.By = NewHit(piece),
                                 .mCrushReason = reason,
                                 .mCrushPos = piece.mBoardPos,
                                 .mWaitTime = wait,
                                 .mCrushAfterWaitTime = after,
                                 .CanAddtive = true,
                                 .mCrushOption = option});
}

// With 0 seconds or less, Later acts at once and the flag is cleared again before this returns.
void AttackSteps::Hold(PuzzleObject& piece, float seconds) {
    piece.mActionPiecePlaying = true;
    Later(piece, seconds, [](PuzzleObject& held) { held.mActionPiecePlaying = false; });
}

// Also returns null if the placement makes no piece. The grip is applied only after the cover
// exists, so a failure leaves the piece below unchanged. Follows and Holds are bits and can be
// combined.
PuzzleObject* AttackSteps::Cover(PuzzleObject& piece, K kind, int32_t grip) {
    BoardPlacement& placement = *piece.mPG.Placement;
    if (!IsBare(piece)) return nullptr;
    PuzzleObject* cover = placement.MakeSelectPlacePO(kind, PO_LAYER::OVERLAY, piece.mBoardPos);
    if (!cover) return nullptr;
    if (grip & Follows) placement.Follow(cover, &piece);
    if (grip & Holds) piece.SetCapturedKind(kind);
    return cover;
}

// Without a delay the action runs inside this call, before the caller's next line.
void AttackSteps::Later(PuzzleGame& game, float delay, std::function<void()> action) {
    if (delay <= 0) return action();
    game.Clock->AddPuzzleInvoke(delay, {&game, std::move(action)});
}

// The id is copied now and compared when the time comes, because the object may stand for another
// piece by then. The object itself must still exist, since its fields are read for the test.
void AttackSteps::Later(PuzzleObject& piece, float delay, std::function<void(PuzzleObject&)> action) {
    const auto act = [target = &piece, id = piece.mID, action = std::move(action)] {
        if (target->mID == id && !target->mDestroyed) action(*target);
    };
    Later(piece.mPG, delay, act);
}

void AttackSteps::Show(const PuzzleObject& piece, int32_t effect) { Show(piece.mPG, effect, piece.mBoardPos); }

// Effect 0 shows nothing, so callers can pass it for "no effect".
void AttackSteps::Show(PuzzleGame& game, int32_t effect, Vector2Int cell, PO_SIZE size) {
    if (effect) game.Effects->Show(effect, game.Cells->GetDefaultCoords(size, Vector2(cell)));
}
