#pragma once

#include "puzzle/PuzzleGame.h"
#include "puzzle/pieces/PuzzleObject.h"

#include <utility>

// Pigs and small monsters that walk over the board, three cells after each move of the player. Whoever leaves the board
// comes back at the next point of the route.
class Walkers : public PuzzleConcern {
public:
    using PuzzleConcern::PuzzleConcern;

    void MoveActionSnoutle(PuzzleObject& pig);
    void MoveActionGrakk(PuzzleObject& grakk);
    void ClearActionSnoutle(PuzzleObject* pig); // it runs off for good; without one, the first of the board
    bool IsClearConditionSnoutle() const;       // enough of them have been hit
    bool IsClearConditionGrakk() const;
    void UpdateSnoutle(); // at the end of a turn: they may move again
    void UpdateGrakk();

    void DieActionGrakk(PuzzleObject& grakk);
    std::pair<bool, bool> EnableCallGrakk()
        const; // whether one may be called, and whether the last one is just falling
    // The attack of a monster. It reports its end in any case; true when a Grakk is on its way.
    bool MonsterQuestEnemyAttackCallGrakk();
};
