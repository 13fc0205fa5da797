#pragma once

#include "puzzle/PuzzleGame.h"
#include "puzzle/pieces/PieceRequests.h"

// Updates the board in each frame, and tells whether it is at rest, which many actions wait for.
class BoardTick : public PuzzleConcern {
public:
    using PuzzleConcern::PuzzleConcern;

    bool mIsAllStop = false;      // nothing moves, is being crushed or acts
    bool mIsAllStopTrg = false;   // mIsAllStop has become true in this frame
    bool mIsAllStayState = false; // all pieces are at rest
    float mPOStopTimer = 0;
    bool mIsProcessedMoveCheckAfterCrushProcess = false; // no more matches will follow
    int32_t mIsProcessedMoveCheckAfterCrushProcessCounter = 0;
    bool mIsCrushTrig = false;      // a piece was hit in this frame
    bool isPOFallWait = true;       // matches wait until everything has fallen
    bool MatchCheckStopFlg = false; // a booster or a monster suspends the search for matches
    bool mIsPuzzleMoveSomething = false;

    void Reset(); // for a new stage
    void ClearStopFlag() { mIsAllStop = mIsAllStopTrg = false; }
    void UpdatePuzzleObjects(float deltatime);
    void UpdatePuzzleObjectGO();
    Text WhatHoldsUp() const; // describes what keeps the board from resting, for the log

private:
    void UpdatePuzzleObject(float deltatime);
    bool CanCheckMatches() const;
    void BuildGravityOrder();
    bool IsSpecialLeftToFire() const;
    template <class Step>
    void ForEachInOrder(Step step);
    bool RetireAndScan(bool isMoving, bool& isAllStay);
    void RetireLingering(float deltatime);

    PieceList m_Order; // pieces in the order of falling, upstream first
    List<Vector2Int> m_Cells;
    PieceList mDisiplayAfterDestroyPObjList;
};
