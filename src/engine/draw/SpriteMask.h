#pragma once

#include "engine/draw/SpriteRenderer.h"

namespace engine {

// An invisible sprite that serves as a mask for other sprites, which are visible only inside or only outside of all
// masks.
class SpriteMask : public SpriteRenderer {
public:
    int RenderQueue() const override { return LastSolid; }
    void Draw(DrawList& list) override;

private:
    DESCRIBED(SpriteMask);
};

} // namespace engine
