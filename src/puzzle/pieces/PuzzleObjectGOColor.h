#pragma once

#include "puzzle/pieces/PuzzleObjectGO.h"

// Shows a plain coloured piece. The stage may replace its sprite, and the piece may contain a material.
class PuzzleObjectGOColor : public PuzzleObjectGO {
public:
    void ResetDisplay() override;

private:
    Ref<Transform> m_EfcMaterialGO; // sparkles around the material
    DESCRIBED(PuzzleObjectGOColor);
};
