#pragma once

#include "puzzle/effects/PuzzleEffectNumber.h"

// The number of combos, which grows with it.
//     const auto combo = mPG.Effects->CreatePuzzlePoolObject(Key::EfcNNRCombo, nullptr, at).As<EfcNNRCombo>();
//     if (combo) combo->Show(mComboNum);
class EfcNNRCombo : public PuzzleEffectNumber {
public:
    void Show(int32_t combo);

private:
    DESCRIBED(EfcNNRCombo);
};
