#pragma once

#include "puzzle/PuzzleGame.h"
#include "puzzle/pieces/PieceRequests.h"

// What the strikes of monsters have left on the board: it is counted down turn by turn, spreads, bursts or wears off.
// Swamps, which any board may have, are counted here too.
class DebuffPieces : public PuzzleConcern {
public:
    using PuzzleConcern::PuzzleConcern;

    // In the turns of a battle. True when the board has to settle before the turn goes on.
    bool Progress();
    void EndTurn();    // not after a booster
    void ClearAtWin(); // whatever would still hinder the end

    // In the turns of any stage.
    void CountSwamps();
    void SwampMakeMuds();

    // All that the monster has thrown. Ice stays, unless it is the monster's own.
    void MonsterAttackPieceAllDelete();
    PieceList GetMonsterPuzzleObjects() const;

    bool IsBlinded(const PuzzleObject& po) const; // by a flash or a bullet of slime

private:
    bool Expire(bool isAll);
    bool ProgressFires();
    void SpreadBlueFire();
    void AimNeedles();
    PieceList Swamps() const;
    bool MakeMud(Vector2Int cell, float delay, bool isHeard);
};
