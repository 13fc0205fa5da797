#pragma once

#include "puzzle/effects/PuzzleEffectNumber.h"

// Shows the number of combos. The higher the number, the larger it is.
//     const auto combo = mPG.Effects->CreatePuzzlePoolObject(Key::EfcNNRCombo, nullptr, at).As<EfcNNRCombo>();
//     if (combo) combo->Show(mComboNum);
class EfcNNRCombo : public PuzzleEffectNumber {
public:
    void Show(int32_t combo);

private:
    DESCRIBED(EfcNNRCombo);
};
