#pragma once

#include "puzzle/pieces/PuzzleObjectGO.h"

// A plain coloured piece. The stage may give it another picture, and a material may lie in it.
class PuzzleObjectGOColor : public PuzzleObjectGO {
public:
    void ResetDisplay() override;

private:
    Ref<Transform> m_EfcMaterialGO; // sparkles around the material
    DESCRIBED(PuzzleObjectGOColor);
};
