#pragma once

#include "engine/async/Callback.h"
#include "puzzle/PuzzleGame.h"
#include "puzzle/pieces/PieceRequests.h"

// Whether the player has a move, and the shuffle when there is none.
class MoveSearch : public PuzzleConcern {
public:
    using PuzzleConcern::PuzzleConcern;

    bool mShuffling = false;

    bool CheckShuffle(bool initial, bool checkOnBoard); // true when there is no move
    bool IsSwapPuzzleObject(PuzzleObject* po, bool initial) const;
    // Tells whether the board has a move now.
    void Shuffle(bool Immediate, const Callback<bool>& finished, bool isEnemyAttack);
};
