#pragma once

#include "core/Prelude.h"
#include "engine/objects/Component.h"

// Starts the animation of its object at a random time, so that copies of an object don't move in sync.
class AnimationInitialRandomizer : public Component {
public:
    void OnEnable() override;

private:
    DESCRIBED(AnimationInitialRandomizer);
};
