#pragma once

#include "puzzle/PuzzleGame.h"
#include "puzzle/pieces/PieceRequests.h"

// What acts on the board by itself, and whether it does so now.
class Gimmicks : public PuzzleConcern {
public:
    using PuzzleConcern::PuzzleConcern;

    bool mIsActionPOStage = false;

    bool IsGimmickPerforming(bool isWin) const;
    bool IsActionPOPlaying() const;
    bool IsReadyActionPO() const;
    void CheckActionPOMove(); // lets them act
    bool IsReadyActionGimmik() const;
    // A machine or a blindfolder that has taken its hits asks to act at the end of the turn. False while nothing would.
    bool RequestAction(PuzzleObject& machine);
    bool IsActionRequested(const PuzzleObject& machine) const;
    bool IsCoverdByBlindfoldUnits(const PuzzleObject* po) const; // it is hidden
    int32_t NumBlindfoldNow() const;
    void PlaceLessonBlindfold(Vector2Int cell);
    bool IsCloud(const PuzzleObject* po) const;
    void ReturnCovered_POCrush(PuzzleObject* po); // what lay below a large piece is free again
    void LoadNekoCannon(PuzzleObject& ball);
    bool SetCannonTarget(Vector2Int cell); // false when it can't fire there
};
