#pragma once

#include "puzzle/PuzzleGame.h"
#include "puzzle/pieces/PieceRequests.h"

// The gimmicks that act by themselves: lets them act, and tells whether one of them is acting now.
class Gimmicks : public PuzzleConcern {
public:
    using PuzzleConcern::PuzzleConcern;

    bool mIsActionPOStage = false; // the stage has pieces that walk, drive or fly

    void Reset(); // for a new stage, before its board is laid out
    void SetUp(); // after the board is laid out, and for each phase

    // True while a gimmick acts that everything else must wait for. With isWin, the shots of machines don't count.
    bool IsGimmickPerforming(bool isWin) const;
    bool IsActionPOPlaying() const;   // true while a piece, or a copy of one, is moving by itself
    bool IsReadyActionPO() const;     // true if a walking or flying piece has yet to move in this turn
    bool IsReadyActionGimmik() const; // true if a tank has yet to drive, or a snowman to fall
    void CheckActionPOMove();         // lets all of these pieces act
    // Called when a machine or a blindfolder has taken all its hits. Machines act at the end of the turn, blindfolders
    // at once. Returns false if a machine has nothing to do.
    bool RequestAction(PuzzleObject& machine);
    bool IsActionRequested(const PuzzleObject& machine) const;
    bool IsCoverdByBlindfoldUnits(const PuzzleObject* po) const; // true if a blindfold hides the piece
    int32_t NumBlindfoldNow() const;
    void PlaceLessonBlindfold(Vector2Int cell);
    bool IsCloud(const PuzzleObject* po) const;
    void ReturnCovered_POCrush(PuzzleObject* po); // uncovers the pieces below a large piece that was crushed
    void ShowCoverChanges();                      // for the pieces in mTempCoverChangeList
    void LoadNekoCannon(PuzzleObject& ball);
    bool SetCannonTarget(Vector2Int cell); // returns false if the cannon can't fire there

private:
    bool HasActionPieces() const;
    void CoverBelow();
    void Slide(PuzzleObject& cover);
};
