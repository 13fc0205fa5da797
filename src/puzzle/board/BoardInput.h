#pragma once

#include "puzzle/PuzzleGame.h"
#include "puzzle/pieces/PieceRequests.h"

// Taps, drags and swipes on the pieces.
class BoardInput : public PuzzleConcern {
public:
    using PuzzleConcern::PuzzleConcern;

    float mInputSpanTime = 0; // no input until it has run out

    bool HasInput(PuzzleObject* po, bool checkNFT, bool checkTurnProcessFlg);
    void CheckSelectTouch();
    void OnClickPuzzleObject(PuzzleObject* po);
    void OnDownPuzzleObject(PuzzleObject* po);
    void OnUpPuzzleObject(PuzzleObject* po);
    void OnDragPuzzleObject(PuzzleObject* po);
    bool OnChangePuzzleObject(PuzzleObject* po, PuzzleObject* po2);
    void SwipePuzzleObject(PuzzleObject* po, int32_t drag_x, int32_t drag_y);
    void OnShuffle();
};
