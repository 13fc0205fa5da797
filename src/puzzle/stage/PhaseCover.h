#pragma once

#include "engine/draw/Renderer.h"
#include "engine/values/Rect.h"
#include "engine/values/Vector2.h"

namespace engine {
class SpriteRenderer;
}

// Hides the phases above and below the one that is played: there the background lies over the pieces once more, and
// softly begins at the edge.
class PhaseCover : public engine::Renderer {
public:
    Ref<engine::SpriteRenderer> Background;
    float Edge = 0; // so far above and below the middle of the scene
    bool IsAbove = false, IsBelow = false;

    Bounds GetBounds() const override;
    void Draw(engine::DrawList& list) override;

private:
    bool Shows() const;
    Rect Whole() const;
    DESCRIBED(PhaseCover);
};
