#include "engine/anim/ControllerPlan.h"

#include "engine/files/Log.h"

namespace engine {

int ControllerPlan::Layer::Find(int32_t id) const {
    for (size_t i = 0; i < States.size(); ++i)
        if (States[i].ShortId == id || States[i].FullId == id) return static_cast<int>(i);
    return -1;
}

int ControllerPlan::FindParameter(int32_t id) const {
    for (size_t i = 0; i < Parameters.size(); ++i)
        if (Parameters[i] == id) return static_cast<int>(i);
    return -1;
}

ControllerPlan::ControllerPlan(const AnimatorController& controller) {
    for (const ControllerParameter& parameter : controller.Parameters)
        Parameters.push_back(AnimationId(parameter.Name).Value);
    for (const ControllerLayer& source : controller.Layers) {
        Layer& layer = Layers.emplace_back();
        for (const ControllerState& state : source.States)
            layer.States.push_back(
                {AnimationId(state.Name).Value, AnimationId(source.Name + "." + state.Name).Value, &state, {}});
        const std::string place = controller.Name().Str() + ", " + source.Name.Str();
        for (State& state : layer.States)
            state.Transitions = Resolve(state.Source->Transitions, layer, place + "." + state.Source->Name.Str());
        layer.FromAny = Resolve(source.FromAny, layer, place);
    }
}

// A transition that names something unknown is never taken.
std::vector<ControllerPlan::Transition> ControllerPlan::Resolve(const List<ControllerTransition>& transitions,
                                                                const Layer& layer, const std::string& place) const {
    std::vector<Transition> resolved;
    for (const ControllerTransition& source : transitions) {
        Transition transition{layer.Find(AnimationId(source.To).Value), {}, source.After, source.Fade};
        if (transition.To < 0)
            Log::Error(place + ": a transition leads to the unknown state \"" + source.To.Str() + "\"");
        bool known = transition.To >= 0;
        for (const TransitionCondition& condition : source.Conditions) {
            const int parameter = FindParameter(AnimationId(condition.Parameter).Value);
            if (parameter < 0)
                Log::Error(place + ": a transition asks for the unknown parameter \"" + condition.Parameter.Str() +
                           "\"");
            known = known && parameter >= 0;
            transition.Conditions.push_back({parameter, condition.Test, condition.Value});
        }
        if (known) resolved.push_back(std::move(transition));
    }
    return resolved;
}

} // namespace engine
