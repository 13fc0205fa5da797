#pragma once

#include "engine/draw/Renderer.h"
#include "engine/values/Rect.h"
#include "engine/values/Vector2.h"
#include "puzzle/stage/StagePhases.h"

namespace engine {
class SpriteRenderer;
}

// Hides the phases around the one that is played: there the background lies over the pieces once more, and softly
// begins at the edge.
class PhaseCover : public engine::Renderer {
public:
    Ref<engine::SpriteRenderer> Background;
    Vector2 Edge; // so far from the middle of the scene
    StagePhases::Cover Covered;

    Bounds GetBounds() const override;
    void Draw(engine::DrawList& list) override;

private:
    bool Shows() const;
    Rect Whole() const;
    DESCRIBED(PhaseCover);
};
