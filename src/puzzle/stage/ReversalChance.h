#pragma once

#include "engine/async/Callback.h"
#include "engine/async/Steps.h"
#include "puzzle/PuzzleGame.h"
#include "puzzle/pieces/PieceRequests.h"

// A chance for players who have lost a stage several times, and have only one goal left. One piece beside a special
// piece turns into a horn, before the player is asked whether to continue.
class ReversalChance : public PuzzleConcern {
public:
    using PuzzleConcern::PuzzleConcern;

    void Judge(); // decides whether there is a chance; called right after the loss
    bool IsOnOffer() const { return !ReversalPoList.IsEmpty(); }
    void Forget() { ReversalPoList.Clear(); } // needed because pieces are pooled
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
