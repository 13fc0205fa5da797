#pragma once

#include "core/Prelude.h"
#include "engine/ui/Image.h"

// Shows only where the Mask above it does not, such as the dark around what a tutorial points at.
class InverseMaskImage : public engine::Image {
public:
    void OnEnable() override;
    void Draw(engine::DrawList& list) override;

private:
    DESCRIBED(InverseMaskImage);
};
