#pragma once

#include "core/define/Puzzle.h"
#include "puzzle/effects/PuzzleEffectNumber.h"

// By how much a crushed piece brings an event on.
class EfScoreCounterController : public PuzzleEffectNumber {
public:
    void Setup(Define::Puzzle::PO_KIND kind, int32_t counter);

private:
    DESCRIBED(EfScoreCounterController);
};
