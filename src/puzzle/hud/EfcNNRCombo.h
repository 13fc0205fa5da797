#pragma once

#include "engine/values/Vector3.h"
#include "puzzle/effects/PuzzlePoolObject.h"

namespace engine {
class TextRenderer;
}

// The number of combos, which pops up over the board for a second and grows with it.
//     const auto combo = mPG.Effects->CreatePuzzlePoolObject(Key::EfcNNRCombo, nullptr, at).As<EfcNNRCombo>();
//     if (combo) combo->Show(mComboNum);
class EfcNNRCombo : public PuzzlePoolObject {
public:
    void Show(int32_t combo);
    void OnUpdate() override;

protected:
    bool EndsByItself() const override { return true; }

private:
    Ref<TextRenderer> mComboNumText;
    float m_Seconds = 0, m_Size = 1;
    Vector3 m_From;
    DESCRIBED(EfcNNRCombo);
};
