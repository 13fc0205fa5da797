/*
 * Adds states and parameters to an animator whose controller lacks them. Changed does this on a
 * copy of the controller and returns a new run that takes over the parameter values and the
 * playing states, while the old run stays as it was. MadeUpEvent and MadeUpRequest objects link
 * themselves into two global lists when they are constructed. The first list supplies the events
 * of a new state, the second is searched by parameter.
 */
#include "engine/anim/MadeUpStates.h"

#include "engine/anim/AnimatorRun.h"
#include "engine/anim/AnimatorState.h"
#include "engine/objects/SceneObject.h"

namespace engine {

namespace {

// Both lists are null before any constructor runs, so static objects can register in any order.
// They are linked by address and must stay in place while the lists are in use.
constinit const MadeUpEvent* s_Events = nullptr;
constinit const MadeUpRequest* s_Requests = nullptr;

Text NameOf(AnimationId id) {
    constexpr std::string_view Layer = "Base Layer.";
    // An id without a name becomes "#" and its number, which the plan turns back into the same id.
    if (!id.Name.data()) return "#" + std::to_string(id.Value);
    // "Base Layer.Walk" becomes "Walk", since the plan puts the layer's name in front itself.
    return id.Name.starts_with(Layer) ? id.Name.substr(Layer.size()) : id.Name;
}

std::shared_ptr<AnimatorRun> Changed(const AnimatorRun& run, const std::function<void(AnimatorController&)>& change) {
    const Shared<AnimatorController> controller = New<AnimatorController>();
    controller->SetName(run.Controller->Name());
    controller->Parameters = run.Controller->Parameters;
    controller->Layers = run.Controller->Layers;
    change(*controller);
    const auto changed = std::make_shared<AnimatorRun>(controller, true);
    // Copies by place, so a change may only append parameters, not remove or reorder them.
    std::copy(run.Parameters.begin(), run.Parameters.end(), changed->Parameters.begin());
    for (size_t i = 0; i < run.Layers.size(); ++i) {
        const AnimatorLayer& before = run.Layers[i];
        // A fade isn't carried over: its target becomes the current state at the point that it has
        // reached.
        const AnimatorState state = before.IsFading() ? before.Next() : before.Current();
        // The index comes from the old run, so new states must be added behind the existing ones.
        if (state.FullId != 0) changed->Layers[i].Play(before.Find(state.FullId), state.NormalizedTime);
    }
    return changed;
}

} // namespace

MadeUpEvent::MadeUpEvent(const char* component, const char* state, float time, const char* operation)
    : Component(component), State(state), Time(time), Operation(operation), Next(std::exchange(s_Events, this)) {}

MadeUpRequest::MadeUpRequest(const char* request, const char* present)
    : Request(request), Present(present), Next(std::exchange(s_Requests, this)) {}

std::shared_ptr<AnimatorRun> detail::WithMadeUpState(const AnimatorRun& run, AnimationId id, int layer,
                                                     const SceneObject& on) {
    const Text name = NameOf(id);
    ControllerState state;
    state.Name = name;
    state.Clip = New<AnimationClip>(name, MadeUpLength);
    for (const Ref<Component>& component : on.Components())
        for (const MadeUpEvent* event = s_Events; event; event = event->Next) {
            const Text wanted = event->State;
            // An event without a state fits any state. Otherwise the id may be that of the short
            // or the full name.
            const bool fits = wanted.IsEmpty() || id.Value == AnimationId(wanted).Value ||
                              id.Value == AnimationId("Base Layer." + wanted).Value;
            if (fits && component->Class().Name == event->Component)
                state.Clip->AddEvent({.Time = event->Time, .Operation = event->Operation});
        }
    // Adds empty layers until the index exists: layer 2 of a controller with one layer needs two
    // more.
    return Changed(run, [&](AnimatorController& controller) {
        while (controller.Layers.Count() <= layer) controller.Layers.Add({});
        controller.Layers[layer].States.Add(state);
    });
}

std::shared_ptr<AnimatorRun> detail::WithMadeUpParameter(const AnimatorRun& run, AnimationId parameter) {
    return Changed(run, [&](AnimatorController& controller) {
        controller.Parameters.Add({NameOf(parameter), ParameterKind::Float, 0});
    });
}

// Returns null if no request matches. Among several, the one registered last is found first.
const MadeUpRequest* detail::FindMadeUpRequest(AnimationId parameter) {
    const MadeUpRequest* request = s_Requests;
    while (request && AnimationId(request->Request).Value != parameter.Value) request = request->Next;
    return request;
}

} // namespace engine
