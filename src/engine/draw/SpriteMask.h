#pragma once

#include "engine/draw/SpriteRenderer.h"

namespace engine {

// A sprite that does not show itself. Other sprites may show only inside or only outside of all that there are.
class SpriteMask : public SpriteRenderer {
public:
    int RenderQueue() const override { return LastSolid; }
    void Draw(DrawList& list) override;

private:
    DESCRIBED(SpriteMask);
};

} // namespace engine
