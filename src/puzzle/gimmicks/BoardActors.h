#pragma once

#include "puzzle/PuzzleGame.h"
#include "puzzle/pieces/PuzzleObject.h"

// What drives, flies or digs over the board: tanks, storms, dragon bugs and their like.
class BoardActors : public PuzzleConcern {
public:
    using PuzzleConcern::PuzzleConcern;

    void MoveActionTank(PuzzleObject& tank);  // drives as many cells as it has taken hits
    void ClearActionTank(PuzzleObject* tank); // it drives off for good; without one, the first of the board
    // Bugs and storms drift to the left, and cost a move where they leave the board. The rank is that among those of
    // the same moment.
    void MoveActionDragonBug(PuzzleObject& bug, int32_t rank);
    void MoveActionSupercell(PuzzleObject& storm, int32_t rank);
    void GimmikAction_Flanrox(PuzzleObject& flarnox);
    bool BirthFlarnoxFirePO(int32_t num, float delay);      // false when nothing can burn
    void CrushSnowMan(PuzzleObject& snowman, bool isForce); // only where it can fall out, unless forced

    // At the end of a turn
    void UpdateTank() {}
    void UpdateDragonBug();
    void UpdateSupercellStorm();
    void UpdateBurrowlet();
};
