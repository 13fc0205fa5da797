#pragma once

#include "puzzle/pieces/views/PuzzleObjectGOGimmick.h"

// Shows a pie with coloured slices. Each hit removes a slice, which is eaten.
class PuzzleObjectGOPie : public PuzzleObjectGOGimmick {
public:
    void ResetDisplay() override;
    void ShowHit() override;

private:
    Ref<Transform> m_Slices; // has a child for each possible slice
    DESCRIBED(PuzzleObjectGOPie);
};
