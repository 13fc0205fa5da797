#pragma once

#include "engine/anim/AnimatorLayer.h"

namespace engine {

// All that an animator remembers of playing its controller. It is exchanged as a whole, so that a handler may ask for
// a new start in the middle of a step.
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
    uint32_t Changes = 0; // of parameters, so far
    std::vector<AnimatorLayer> Layers;
};

} // namespace engine
