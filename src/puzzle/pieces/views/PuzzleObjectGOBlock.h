#pragma once

#include "puzzle/pieces/views/PuzzleObjectGOGimmick.h"

// Shows a block, with a border at the edges of its group.
class PuzzleObjectGOBlock : public PuzzleObjectGOGimmick {
public:
    void ResetDisplay() override;

private:
    Ref<Transform> m_Frame; // has a child for each side, by GRAVITY_DIR
    DESCRIBED(PuzzleObjectGOBlock);
};
