#pragma once

#include "puzzle/pieces/views/PuzzleObjectGOGimmick.h"

// A pie of coloured slices. A hit lets one fly off.
class PuzzleObjectGOPie : public PuzzleObjectGOGimmick {
public:
    void ResetDisplay() override;
    void ShowHit() override;

private:
    void FlyOff(int32_t slice);

    Ref<Transform> m_Slices; // a child for each that there may be
    DESCRIBED(PuzzleObjectGOPie);
};
