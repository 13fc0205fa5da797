#pragma once

#include "engine/draw/Renderer.h"
#include "engine/values/Rect.h"
#include "puzzle/PuzzleGame.h"

#include <vector>

// Darkens everything but the possible targets while a booster or the cannon is aimed. It is drawn among the pieces.
class PuzzleBoardMaskView : public engine::Renderer {
public:
    void Open(const PuzzleGame& game);
    void Close();

    void OnUpdate() override;
    Bounds GetBounds() const override;
    void Draw(engine::DrawList& list) override;

private:
    std::vector<Rect> m_Dark;
    float m_Power = 0, m_Goal = 0;
    DESCRIBED(PuzzleBoardMaskView);
};
