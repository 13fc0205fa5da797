#pragma once

#include "core/define/Puzzle.h"
#include "puzzle/effects/PuzzleEffectNumber.h"

// Shows how many points a crushed piece adds to an event's counter.
class EfScoreCounterController : public PuzzleEffectNumber {
public:
    void Setup(Define::Puzzle::PO_KIND kind, int32_t counter);

private:
    DESCRIBED(EfScoreCounterController);
};
