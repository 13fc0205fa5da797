#pragma once

#include "core/Prelude.h"
#include "engine/ui/Image.h"

// An image that is visible only outside of the Mask above it, such as the dark area around the target of a tutorial.
class InverseMaskImage : public engine::Image {
public:
    void OnEnable() override;
    void Draw(engine::DrawList& list) override;

private:
    DESCRIBED(InverseMaskImage);
};
