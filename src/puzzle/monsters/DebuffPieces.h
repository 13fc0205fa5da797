#pragma once

#include "puzzle/PuzzleGame.h"
#include "puzzle/pieces/PieceRequests.h"

// Updates the pieces that the attacks of monsters leave on the board: they count down with each turn, spread, burst or
// wear off. Also counts the swamps, which can be on any board.
class DebuffPieces : public PuzzleConcern {
public:
    using PuzzleConcern::PuzzleConcern;

    // Called in each turn of a battle. Returns true if the board must come to rest before the turn continues.
    bool Progress();
    void EndTurn();    // not called after a booster
    void ClearAtWin(); // removes what would delay the end of a won stage

    // Called in each turn of any stage.
    void CountSwamps();
    void SwampMakeMuds();

    // Removes all pieces that the monster has thrown. Ice only goes if this monster throws ice.
    void MonsterAttackPieceAllDelete();
    PieceList GetMonsterPuzzleObjects() const;

    bool IsBlinded(const PuzzleObject& po) const; // true if a flash or a slime bullet covers the piece

private:
    bool Expire(bool isAll);
    bool ProgressFires();
    void SpreadBlueFire();
    void AimNeedles();
    PieceList Swamps() const;
    bool MakeMud(Vector2Int cell, float delay, bool isHeard);
};
