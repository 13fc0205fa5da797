/*
 * Holds the parameter values and layers of a running controller, with the parameters in the plan's
 * order, so that Find can use the plan's index.
 */
#include "engine/anim/AnimatorRun.h"

namespace engine {

AnimatorRun::AnimatorRun(Shared<AnimatorController> controller, bool isMadeUp)
    : Controller(std::move(controller)),
      IsMadeUp(isMadeUp || Controller->Layers.IsEmpty()),
      Plan(Controller->Plan()) {
    for (const ControllerParameter& parameter : Controller->Parameters) Parameters.push_back({parameter.Start});
    for (size_t i = 0; i < Plan.Layers.size(); ++i) Layers.emplace_back(*this, static_cast<int>(i));
}

AnimatorRun::Parameter* AnimatorRun::Find(AnimationId id) {
    const int place = Plan.FindParameter(id.Value);
    return place < 0 ? nullptr : &Parameters[place];
}

void AnimatorRun::Set(Parameter& parameter, double value) {
    // Setting an equal value doesn't count as a change, so it can't make Holds restart the current
    // state.
    if (parameter.Value == value) return;
    parameter.Value = value;
    parameter.ChangedAt = ++Changes;
}

} // namespace engine
