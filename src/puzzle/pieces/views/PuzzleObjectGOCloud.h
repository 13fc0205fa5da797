#pragma once

#include "puzzle/pieces/views/PuzzleObjectGOGimmick.h"

// Shows a cloud of any size, with a puff for each cell that it covers.
class PuzzleObjectGOCloud : public PuzzleObjectGOGimmick {
public:
    void ResetDisplay() override;

private:
    Ref<Transform> m_Puffs; // the template has the first child; the others are copies of it
    DESCRIBED(PuzzleObjectGOCloud);
};
