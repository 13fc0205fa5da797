#pragma once

#include "puzzle/pieces/views/PuzzleObjectGOGimmick.h"

// A block has a border where its group ends.
class PuzzleObjectGOBlock : public PuzzleObjectGOGimmick {
public:
    void ResetDisplay() override;

private:
    Ref<Transform> m_Frame; // a child for each side, by GRAVITY_DIR
    DESCRIBED(PuzzleObjectGOBlock);
};
