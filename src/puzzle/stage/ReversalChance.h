#pragma once

#include "engine/async/Callback.h"
#include "engine/async/Steps.h"
#include "puzzle/PuzzleGame.h"
#include "puzzle/pieces/PieceRequests.h"

// Whoever has lost a stage several times, and lacks but one goal, may see a piece beside a special one become a horn
// before he is asked whether he wants to go on.
class ReversalChance : public PuzzleConcern {
public:
    using PuzzleConcern::PuzzleConcern;

    void Judge(); // right after the loss
    bool IsOnOffer() const { return !ReversalPoList.IsEmpty(); }
    void Forget() { ReversalPoList.Clear(); } // pieces are used again
    void Play(const Callback<>& finished);

private:
    bool IsEarned() const;
    Steps<float> Run(Callback<> finished);
    Define::Puzzle::PO_KIND ChooseHorn() const;

    bool IsLastConditionColor = false;
    Define::Puzzle::PO_CONDITION_KIND LastConditionColor{};
    PieceList ReversalPoList;
    bool m_IsShown = false;
};
