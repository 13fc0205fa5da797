#pragma once

#include "engine/values/Nullable.h"
#include "engine/values/Vector2.h"
#include "puzzle/PuzzleGame.h"
#include "puzzle/pieces/PieceRequests.h"

namespace engine {
struct PointerEvent;
}

// Handles taps, drags and swipes on the pieces.
class BoardInput : public PuzzleConcern {
public:
    using PuzzleConcern::PuzzleConcern;
    static constexpr float SP_INPUT_SPAN = 0.5f;

    float mInputSpanTime = 0; // seconds until the player can move again

    // True if the player may act now and, if a piece is given, move that piece. Without checkNFT, the combo gauge may
    // still be shown; without checkTurnProcessFlg, the last move may still be waiting for its turn.
    bool HasInput(PuzzleObject* po, bool checkNFT = true, bool checkTurnProcessFlg = true);
    bool IsAiming() const;   // true while the player aims a booster or the cannon, which then gets all touches
    void CheckSelectTouch(); // clears the selection after a touch beside the pieces
    void EndDrag();
    void EndDragOfLiftedFinger(); // for a finger that was lifted after its piece had gone, since nothing reports that
    void OnClickPuzzleObject(PuzzleObject* po);
    void OnDownPuzzleObject(PuzzleObject* po, const PointerEvent& finger);
    void OnUpPuzzleObject(PuzzleObject* po);
    bool OnDragPuzzleObject(PuzzleObject* po, const PointerEvent& finger); // true when the drag has become a swipe
    // Swaps two pieces that were tapped in turn. Returns false if they can't be swapped.
    bool OnChangePuzzleObject(PuzzleObject* po, PuzzleObject* po2);
    void SwipePuzzleObject(PuzzleObject* po, int32_t drag_x, int32_t drag_y);
    // Adds the matches of two swapped pieces to the list. Returns false if there are none. The second one may be null.
    bool MatchAfterSwap(PuzzleObject* po, PuzzleObject* other);
    void OnShuffle();
    void OnRelocation();

private:
    // Converts a screen position to the space of the pieces. Returns empty if it doesn't hit the board.
    Nullable<Vector2> OnBoard(Vector2 screen) const;
    void ClearSelections();
    bool IsBoardReady(bool isRush) const;
    bool CanSwapTo(PuzzleObject* po, Vector2Int step) const;
    // Returns false if the swap had no effect, so that the pieces went back.
    bool Swap(PuzzleObject* po, Vector2Int step, bool isSwipe);
    bool Mix(PuzzleObject* po, PuzzleObject* other);
    void Fire(PuzzleObject* special, PuzzleObject* other);
    void EndMove(bool isSpent, bool isDiagonal);

    PuzzleObject* mDragPuzzleObject = nullptr; // the piece under the latest finger
    int mDragFinger = -1;
    Vector2 mDragStartPos;
};
