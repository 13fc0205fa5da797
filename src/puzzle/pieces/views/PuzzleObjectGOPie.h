#pragma once

#include "puzzle/pieces/views/PuzzleObjectGOGimmick.h"

// A pie of coloured slices. A hit takes one, which is eaten.
class PuzzleObjectGOPie : public PuzzleObjectGOGimmick {
public:
    void ResetDisplay() override;
    void ShowHit() override;

private:
    Ref<Transform> m_Slices; // a child for each that there may be
    DESCRIBED(PuzzleObjectGOPie);
};
