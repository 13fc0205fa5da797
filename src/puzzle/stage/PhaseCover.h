#pragma once

#include "engine/draw/Renderer.h"
#include "engine/values/Rect.h"
#include "engine/values/Vector2.h"
#include "puzzle/stage/StagePhases.h"

namespace engine {
class SpriteRenderer;
}

// Hides the phases around the current one by drawing the background over them, with a soft edge.
class PhaseCover : public engine::Renderer {
public:
    Ref<engine::SpriteRenderer> Background;
    Vector2 Edge; // distance from the centre of the scene
    StagePhases::Cover Covered;

    Bounds GetBounds() const override;
    void Draw(engine::DrawList& list) override;

private:
    bool Shows() const;
    Rect Whole() const;
    DESCRIBED(PhaseCover);
};
