#pragma once

#include "core/Prelude.h"
#include "engine/objects/Component.h"

// Begins the animation of its object anywhere, so that copies of one thing don't move in step.
class AnimationInitialRandomizer : public Component {
public:
    void OnEnable() override;

private:
    DESCRIBED(AnimationInitialRandomizer);
};
