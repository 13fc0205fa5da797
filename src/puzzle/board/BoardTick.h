#pragma once

#include "puzzle/PuzzleGame.h"
#include "puzzle/pieces/PieceRequests.h"

// One frame of the board, and whether it rests: what everybody who needs a quiet board waits for.
class BoardTick : public PuzzleConcern {
public:
    using PuzzleConcern::PuzzleConcern;

    bool mIsAllStop = false;      // nothing moves, is crushed or acts
    bool mIsAllStopTrg = false;   // since the last frame
    bool mIsAllStayState = false; // every piece rests
    float mPOStopTimer = 0;
    bool mIsProcessedMoveCheckAfterCrushProcess = false; // no more matches are to come
    int32_t mIsProcessedMoveCheckAfterCrushProcessCounter = 0;
    bool mIsCrushTrig = false;      // a piece took a hit in this frame
    bool isPOFallWait = true;       // matches wait until everything has fallen
    bool MatchCheckStopFlg = false; // by a booster or a monster
    bool mIsPuzzleMoveSomething = false;

    void Reset();
    void ClearStopFlag() { mIsAllStop = mIsAllStopTrg = false; }
    void UpdatePuzzleObjects(float deltatime);
    void UpdatePuzzleObjectGO();
};
