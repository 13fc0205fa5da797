#pragma once

#include "engine/values/Nullable.h"
#include "engine/values/Vector2.h"
#include "puzzle/PuzzleGame.h"
#include "puzzle/pieces/PieceRequests.h"

namespace engine {
struct PointerEvent;
}

// Taps, drags and swipes on the pieces.
class BoardInput : public PuzzleConcern {
public:
    using PuzzleConcern::PuzzleConcern;
    static constexpr float SP_INPUT_SPAN = 0.5f;

    float mInputSpanTime = 0; // no move until it has run out

    // Whether the player may act now, with that piece if one is given.
    bool HasInput(PuzzleObject* po, bool checkNFT = true, bool checkTurnProcessFlg = true);
    bool IsAiming() const;   // a booster or the cannon; the whole touch belongs to it
    void CheckSelectTouch(); // a touch beside the pieces chooses none
    void EndDrag();
    void EndDragOfLiftedFinger(); // a piece that goes under it never hears that it has left
    void OnClickPuzzleObject(PuzzleObject* po);
    void OnDownPuzzleObject(PuzzleObject* po, const PointerEvent& finger);
    void OnUpPuzzleObject(PuzzleObject* po);
    bool OnDragPuzzleObject(PuzzleObject* po, const PointerEvent& finger); // true once it is a swipe
    bool OnChangePuzzleObject(PuzzleObject* po, PuzzleObject* po2);        // by taps on two pieces
    void SwipePuzzleObject(PuzzleObject* po, int32_t drag_x, int32_t drag_y);
    // Whether two that have changed places match there; the second one may be none.
    bool MatchAfterSwap(PuzzleObject* po, PuzzleObject* other);
    void OnShuffle();
    void OnRelocation();

private:
    // Where a point of the screen meets the board.
    Nullable<Vector2> OnBoard(Vector2 screen) const;
    void ClearSelections();
    bool IsBoardReady(bool isRush) const;
    bool CanSwapTo(PuzzleObject* po, Vector2Int step) const;
    // False when nothing came of it and the pieces went back.
    bool Swap(PuzzleObject* po, Vector2Int step, bool isSwipe);
    bool Mix(PuzzleObject* po, PuzzleObject* other);
    void Fire(PuzzleObject* special, PuzzleObject* other);
    void EndMove(bool isSpent, bool isDiagonal);

    PuzzleObject* mDragPuzzleObject = nullptr; // below the finger that came last
    int mDragFinger = -1;
    Vector2 mDragStartPos;
};
