#pragma once

#include "puzzle/PuzzleGame.h"
#include "puzzle/pieces/PieceRequests.h"

// Machines that act after so many hits: the grill, the ballista, the cannon of the cats.
class Machines : public PuzzleConcern {
public:
    using PuzzleConcern::PuzzleConcern;

    void SetUp() {}
    bool RequestAction(PuzzleObject&) { return false; }
    bool IsActionRequested(const PuzzleObject&) const { return false; }
    bool CanMakeMeat() const { return false; }
    void MakeMeat() {}
    bool IsMakingMeat() const { return false; }
    bool IsBallistaCharged() const { return false; }
    void ShootBallistas() {}
    bool IsShooting() const { return false; }
    bool IsCannonLoaded() const { return false; }
    void FireCannon() {}
    bool IsFiring() const { return false; }
    bool IsShotDue() const { return false; }
    void EndTurn() {}
    void LoadCannon(PuzzleObject&) {}
    bool SetCannonTarget(Vector2Int) { return false; }
};
