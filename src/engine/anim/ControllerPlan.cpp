/*
 * Translates the names in a controller into ids and indices, so that layers needn't compare text
 * while playing. The parameters come first, then the states of a layer, and only then its
 * transitions, which may lead to any state of that layer. The plan points to the controller's own
 * states, so these must neither move nor go away while it is in use.
 */
#include "engine/anim/ControllerPlan.h"

#include "engine/files/Log.h"
#include "engine/text/Parse.h"

namespace engine {

// "#" and a number stand for a generated state or parameter whose name isn't known.
static int32_t IdOf(const Text& name, const Text& layer = "") {
    // "#123" stands for the id 123 itself and ignores the layer, so its short and full ids are
    // equal. Without a valid number the id is 0.
    if (name.StartsWith("#")) return ParseOr<int32_t>(name.View().substr(1), 0);
    return AnimationId(layer + name).Value;
}

int ControllerPlan::Layer::Find(int32_t id) const {
    // Accepts either id. If several states match, the first one wins.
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
    // The place in this list is also the place of the value in AnimatorRun::Parameters.
    for (const ControllerParameter& parameter : controller.Parameters)
        Parameters.push_back(IdOf(parameter.Name));
    for (const ControllerLayer& source : controller.Layers) {
        Layer& layer = Layers.emplace_back();
        // The transitions stay empty until the layer has all its states, since Resolve searches
        // them.
        for (const ControllerState& state : source.States)
            layer.States.push_back({IdOf(state.Name), IdOf(state.Name, source.Name + "."), &state, {}});
        const std::string place = controller.Name().Str() + ", " + source.Name.Str();
        for (State& state : layer.States)
            state.Transitions = Resolve(state.Source->Transitions, layer, place + "." + state.Source->Name.Str());
        layer.FromAny = Resolve(source.FromAny, layer, place);
    }
}

// A transition with an unknown name is ignored.
std::vector<ControllerPlan::Transition> ControllerPlan::Resolve(const List<ControllerTransition>& transitions,
                                                                const Layer& layer, const std::string& place) const {
    std::vector<Transition> resolved;
    for (const ControllerTransition& source : transitions) {
        Transition transition{layer.Find(AnimationId(source.To).Value), {}, source.After, source.Fade};
        if (transition.To < 0)
            Log::Error(place + ": a transition leads to the unknown state \"" + source.To.Str() + "\"");
        // Goes on after an unknown name, so that all the unknown names of a transition are logged
        // at once.
        bool known = transition.To >= 0;
        for (const TransitionCondition& condition : source.Conditions) {
            const int parameter = FindParameter(AnimationId(condition.Parameter).Value);
            if (parameter < 0)
                Log::Error(place + ": a transition asks for the unknown parameter \"" + condition.Parameter.Str() +
                           "\"");
            known = known && parameter >= 0;
            // The index may be -1 here, but then the whole transition is dropped below, so Holds
            // doesn't get to see it.
            transition.Conditions.push_back({parameter, condition.Test, condition.Value});
        }
        if (known) resolved.push_back(std::move(transition));
    }
    return resolved;
}

} // namespace engine
