#pragma once

#include "puzzle/pieces/PuzzleObjectGO.h"

namespace engine {
class TextRenderer;
}

// A gimmick, or something of a monster: its picture shows what is left of it, some have a number of hits too.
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

    Ref<TextRenderer> m_Hp;   // the number of hits that it has left
    Ref<Transform> m_Berries; // or a child for each
    Ref<SceneObject> m_Sparks;
    DESCRIBED(PuzzleObjectGOGimmick);
};
