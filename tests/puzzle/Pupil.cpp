/*
 * Plays a running lesson by feeding the game the touches and moves that the lesson's tables ask
 * for. ObeyLesson first toggles a touch and then, if the board takes input, tries the pieces to
 * set off before the swaps, and stops at the first move it can make.
 */
#include "Pupil.h"

#include "core/define/PieceKind.h"
#include "engine/input/Input.h"
#include "puzzle/board/BoardCells.h"
#include "puzzle/board/BoardInput.h"
#include "puzzle/lessons/TutorialGate.h"
#include "puzzle/pieces/PuzzleObject.h"
#include "puzzle/stage/StageFlow.h"

namespace {

// Null means that the cell has no piece on the normal layer or that its piece takes no input. The
// caller then goes on to the next row.
PuzzleObject* Touchable(PuzzleGame& game, Vector2Int cell) {
    PuzzleObject* piece = game.Cells->GetPuzzleObject(cell, Define::Puzzle::PO_LAYER::NORMAL);
    return piece && game.Input->HasInput(piece) ? piece : nullptr;
}

} // namespace

bool ObeyLesson(PuzzleGame& game) {
    if (!game.Lessons->IsRunning()) return false;
    // One call presses and the next releases, so a tap takes two calls. This precedes the input
    // check, so the tapping goes on while the board is locked.
    if (Input::FindTouch(0)) Input::Release(0);
    else Input::Press(0, {});
    if (!game.Flow->IsCanInput()) return false;
    const auto isAsked = [&](const auto& row) {
        return row.Lesson == game.Lessons->mSTutorialKind &&
               (row.Step == TutorialGate::AnyStep || row.Step == game.Lessons->mSTutorialState);
    };
    const auto fire = [&](Vector2Int cell) {
        PuzzleObject* piece = Touchable(game, cell);
        if (!piece) return false;
        game.Input->OnClickPuzzleObject(piece);
        game.Input->OnClickPuzzleObject(piece);
        return true;
    };
    for (const auto& row : TutorialGate::AllFires())
        if (isAsked(row) && fire(row.Cell)) return true;
    if (game.Lessons->mSTutorialKind == StageLessons::STutorialKind::RageTonic && game.Lessons->mSTutorialState == 1)
        // Searches for the piece, since it may have moved.
        for (const PuzzleObject* piece : game.Cells->mPObjList.Snapshot())
            if (piece->GetKind() == Define::Puzzle::PO_KIND::RAGE_TONIC && fire(piece->mBoardPos)) return true;
    for (const auto& row : TutorialGate::AllSwaps()) {
        PuzzleObject* piece = isAsked(row) ? Touchable(game, row.Upper) : nullptr;
        if (!piece) continue;
        // From Upper (2, 3) to Lower (2, 2), for example, the step is (0, -1).
        const Vector2Int step = row.Lower - row.Upper;
        game.Input->SwipePuzzleObject(piece, step.x, step.y);
        return true;
    }
    return false;
}
