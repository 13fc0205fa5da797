#pragma once

#include "engine/anim/AnimatorLayer.h"

namespace engine {

// The complete playback state of an animator. It is replaced as a whole, so that a handler can reset the animator
// during a step.
struct AnimatorRun {
    struct Parameter {
        double Value; // flags and triggers are 0 or 1
        uint32_t ChangedAt = 0;
    };

    explicit AnimatorRun(Shared<AnimatorController> controller, bool isMadeUp = false);
    AnimatorRun(const AnimatorRun&) = delete;

    Parameter* Find(AnimationId id);
    void Set(Parameter& parameter, double value);

    Shared<AnimatorController> Controller;
    const bool IsMadeUp; // see MadeUpStates.h
    const ControllerPlan& Plan;
    std::vector<Parameter> Parameters;
    uint32_t Changes = 0; // number of parameter changes so far
    std::vector<AnimatorLayer> Layers;
};

} // namespace engine
