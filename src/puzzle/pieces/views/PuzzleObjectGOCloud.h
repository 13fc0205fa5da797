#pragma once

#include "puzzle/pieces/views/PuzzleObjectGOGimmick.h"

// A cloud of any size: a puff for each cell that it hides.
class PuzzleObjectGOCloud : public PuzzleObjectGOGimmick {
public:
    void ResetDisplay() override;

private:
    Ref<Transform> m_Puffs; // the first is there from the start, and the others are like it
    DESCRIBED(PuzzleObjectGOCloud);
};
