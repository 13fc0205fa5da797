#pragma once

#include "puzzle/pieces/PuzzleObjectGO.h"

namespace engine {
class TextRenderer;
}

// Shows a gimmick, or a piece that belongs to a monster. Its sprite depends on its state, and some have a number for
// the hits that are left.
class PuzzleObjectGOGimmick : public PuzzleObjectGO {
public:
    void Init() override;
    void ResetDisplay() override;
    void ShowHit() override;
    void Cover(bool covered) override;
    void OnBound() override;

protected:
    const PieceAnime* FindAnime(int32_t animidx) const override;

private:
    void DropBase();

    Ref<TextRenderer> m_Hp;   // shows the number of hits that are left
    Ref<Transform> m_Berries; // used instead of the number: one child is visible for each hit that is left
    Ref<SceneObject> m_Sparks;
    DESCRIBED(PuzzleObjectGOGimmick);
};
