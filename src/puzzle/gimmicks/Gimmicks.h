#pragma once

#include "puzzle/PuzzleGame.h"
#include "puzzle/pieces/PieceRequests.h"

// What acts on the board by itself, and whether it does so now.
class Gimmicks : public PuzzleConcern {
public:
    using PuzzleConcern::PuzzleConcern;

    bool mIsActionPOStage = false; // pieces walk, drive or fly here

    void Reset(); // for a new stage, before its board is laid out
    void SetUp(); // when it lies there, and for each phase

    // A gimmick that others wait for. After a win nobody waits for shots.
    bool IsGimmickPerforming(bool isWin) const;
    bool IsActionPOPlaying() const;   // a piece is on its way, or a copy of one
    bool IsReadyActionPO() const;     // one that walks or flies has yet to do so in this turn
    bool IsReadyActionGimmik() const; // a tank is to drive, or a snowman to fall
    void CheckActionPOMove();         // lets all of them act
    // A machine or a blindfolder that has taken its hits asks to act at the end of the turn. False while nothing would.
    bool RequestAction(PuzzleObject& machine);
    bool IsActionRequested(const PuzzleObject& machine) const;
    bool IsCoverdByBlindfoldUnits(const PuzzleObject* po) const; // it is hidden
    int32_t NumBlindfoldNow() const;
    void PlaceLessonBlindfold(Vector2Int cell);
    bool IsCloud(const PuzzleObject* po) const;
    void ReturnCovered_POCrush(PuzzleObject* po); // what lay below a large piece is free again
    void ShowCoverChanges();                      // of mTempCoverChangeList
    void LoadNekoCannon(PuzzleObject& ball);
    bool SetCannonTarget(Vector2Int cell); // false when it can't fire there

private:
    bool HasActionPieces() const;
    void CoverBelow();
    void Slide(PuzzleObject& cover);
};
