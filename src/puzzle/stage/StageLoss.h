#pragma once

#include "puzzle/PuzzleGame.h"

namespace Define::Puzzle {
enum class RESULT : int32_t;
}

// Saves a loss. This happens before the player is asked whether to continue, so that nobody can avoid it by closing the
// game. If they buy more moves, the loss is taken back.
class StageLoss : public PuzzleConcern {
public:
    using PuzzleConcern::PuzzleConcern;

    void Book(Define::Puzzle::RESULT result);
    void TakeBack();
    void DropPrize() const; // removes the prize of the stage when the player gives up

private:
    bool m_HadCostLife = false;
};
