#pragma once

#include "puzzle/PuzzleGame.h"
#include "puzzle/pieces/PieceRequests.h"

// One frame of the board, and whether it rests: what everybody waits for who needs a quiet board.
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

    void Reset(); // for a new stage
    void ClearStopFlag() { mIsAllStop = mIsAllStopTrg = false; }
    void UpdatePuzzleObjects(float deltatime);
    void UpdatePuzzleObjectGO();
    Text WhatHoldsUp() const; // the pieces that don't rest, for the log

private:
    void UpdatePuzzleObject(float deltatime);
    bool CanCheckMatches() const;
    void BuildGravityOrder();
    bool IsSpecialLeftToFire() const;
    template <class Step>
    void ForEachInOrder(Step step);
    bool RetireAndScan(bool isMoving, bool& isAllStay);
    void RetireLingering(float deltatime);

    PieceList m_Order; // from where pieces come to where they fall
    List<Vector2Int> m_Cells;
    PieceList mDisiplayAfterDestroyPObjList;
};
