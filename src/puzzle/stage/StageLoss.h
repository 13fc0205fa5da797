#pragma once

#include "puzzle/PuzzleGame.h"

namespace Define::Puzzle {
enum class RESULT : int32_t;
}

// What a lost play does to the player's save. It is booked before the player is asked anything, so that nobody escapes
// it by ending the game, and taken back when he buys more moves.
class StageLoss : public PuzzleConcern {
public:
    using PuzzleConcern::PuzzleConcern;

    void Book(Define::Puzzle::RESULT result);
    void TakeBack();
    void DropPrize() const; // that the stage was to bring, when the player gives up

private:
    bool m_HadCostLife = false;
};
