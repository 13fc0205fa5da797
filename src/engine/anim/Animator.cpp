/*
 * Drives the playback of a controller. The playback lives in a run that Run() creates when it is
 * needed, and dropping that run is what resets the animator. Calls that switch states use Find to
 * get a layer and an index, and all setters of parameters end in SetParameter. Both may replace
 * the run of a made-up controller, so a pointer into the run shouldn't be kept across them. A step
 * advances the layers, applies their pose and then raises the events that were collected.
 */
#include "engine/anim/Animator.h"

#include "engine/anim/AnimatorRun.h"
#include "engine/anim/MadeUpStates.h"
#include "engine/files/Log.h"
#include "engine/objects/Transform.h"
#include "engine/values/Numbers.h"
#include "engine/values/Static.h"

namespace engine {

COMPONENT(Animator, FIELD_AS(m_Controller, "Controller"), FIELD_AS(m_Speed, "Speed"),
          FIELD_AS(m_KeepsState, "KeepsState"), FIELD_AS(m_Culling, "Culling"), OPERATION(SetTrigger));

namespace {

// Remembers the controller, the kind of thing and its name, but not the object. A call that fails
// in every frame is logged once, and so is the same mistake by several animators that share a
// controller.
void ReportOnce(const Animator& animator, const char* what, AnimationId id) {
    static Static<Set<Text>> reported;
    // An id made from a number has a view without data, so the number is shown instead.
    const Text name = id.Name.data() ? Text("\"" + std::string(id.Name) + "\"") : Text(std::to_string(id.Value));
    const Text controller = animator.Controller() ? animator.Controller()->Name() : Text("no controller");
    if (reported.Add(controller + what + name))
        Log::Warning(
            (animator.GetSceneObject()->Path() + ": its animator has no " + what + " " + name + " (" + controller + ")")
                .View());
}

} // namespace

// False once the animator is no longer live, or has another run than the one being stepped. The
// rest of the step must then leave the layers and the pose alone.
bool AnimatorStep::GoesOn() const { return Of.IsLive() && Of.m_Run.get() == &Run; }

const std::shared_ptr<AnimatorRun>& Animator::Run() const {
    const uint32_t deactivations = GetSceneObject()->TimesDeactivated();
    // A deactivation is noticed here, at the next call, by comparing the object's count with the
    // last one seen: if 2 was seen and it is 3 now, the run is dropped. The exchange stands before
    // the test of m_KeepsState so that the count is stored in either case. Otherwise, turning the
    // setting off later would reset the animator for an old deactivation.
    if (std::exchange(m_SeenDeactivations, deactivations) != deactivations && !m_KeepsState) m_Run = nullptr;
    if (!m_Run && m_Controller) m_Run = std::make_shared<AnimatorRun>(m_Controller);
    return m_Run;
}

AnimatorRun* Animator::ActiveRun() const { return GetSceneObject()->IsActiveInHierarchy() ? Run().get() : nullptr; }

const AnimatorLayer* Animator::Layer(int layer) const {
    const AnimatorRun* run = Run().get();
    return run && layer >= 0 && layer < static_cast<int>(run->Layers.size()) ? &run->Layers[layer] : nullptr;
}

// Gives a null layer if the object is inactive, without a message, or if the state is unknown,
// with one. A made-up run that lacks the state is replaced by one that has it, so the result
// points into the new run.
std::pair<AnimatorLayer*, int> Animator::Find(AnimationId state, int layer) const {
    if (!GetSceneObject()->IsActiveInHierarchy()) return {};
    if (AnimatorRun* run = Run().get()) {
        for (int i = 0; i < static_cast<int>(run->Layers.size()); ++i) {
            if (layer != AnyLayer && layer != i) continue;
            if (const int found = run->Layers[i].Find(state); found >= 0) return {&run->Layers[i], found};
        }
    }
    if (m_Run && m_Run->IsMadeUp && state.Value != 0) {
        // AnyLayer is -1, so a state without a given layer is made in layer 0.
        const int made = std::max(layer, 0);
        m_Run = detail::WithMadeUpState(*m_Run, state, made, *GetSceneObject());
        return {&m_Run->Layers[made], m_Run->Layers[made].Find(state)};
    }
    ReportOnce(*this, "state", state);
    return {};
}

void Animator::Play(AnimationId state, int layer) {
    if (const auto [found, index] = Find(state, layer); found) found->Continue(index);
}
void Animator::Play(AnimationId state, int layer, float normalizedTime) {
    if (const auto [found, index] = Find(state, layer); found) found->Play(index, normalizedTime);
}

void Animator::CrossFade(AnimationId state, float seconds, int layer, float secondsIntoIt) {
    const auto [found, index] = Find(state, layer);
    if (!found) return;
    const float length = found->LengthOf(index);
    // Layers expect the starting point as a share of the length: 0.5 seconds into a state of 2
    // seconds is 0.25. A state without a length starts at 0, which avoids dividing by zero.
    const float share = length > 0 ? secondsIntoIt / length : 0;
    if (seconds > 0) found->Fade(index, seconds, share);
    else found->Play(index, share);
}
void Animator::CrossFadeShare(AnimationId state, float share, int layer, float shareIntoIt) {
    const auto [found, index] = Find(state, layer);
    // Converts both shares to seconds: with a current state of 2 seconds, a share of 0.25 fades
    // for 0.5 seconds. If the current state has no length, this gives 0, and CrossFade switches at
    // once.
    if (found) CrossFade(state, share * found->Current().Length, layer, shareIntoIt * found->LengthOf(index));
}

AnimatorState Animator::CurrentState(int layer) const {
    const AnimatorLayer* found = Layer(layer);
    return found ? found->Current() : AnimatorState();
}
bool Animator::IsInTransition(int layer) const {
    const AnimatorLayer* found = Layer(layer);
    return found && found->IsFading();
}
AnimatorState Animator::NextState(int layer) const {
    const AnimatorLayer* found = Layer(layer);
    return found ? found->Next() : AnimatorState();
}
bool Animator::HasEnded(int layer) const { return !IsInTransition(layer) && CurrentState(layer).NormalizedTime >= 1; }
Shared<AnimationClip> Animator::CurrentClip(int layer) const {
    const AnimatorLayer* found = Layer(layer);
    return found ? found->Clip() : nullptr;
}

double Animator::GetParameter(AnimationId id) const {
    // Uses Run() rather than ActiveRun(), so parameters can be read while the object is inactive,
    // though not set.
    AnimatorRun* run = Run().get();
    const AnimatorRun::Parameter* parameter = run ? run->Find(id) : nullptr;
    return parameter ? parameter->Value : 0;
}

void Animator::SetParameter(AnimationId id, double value) {
    AnimatorRun* run = ActiveRun();
    if (!run) return;
    if (!run->Find(id) && run->IsMadeUp) {
        m_Run = detail::WithMadeUpParameter(*run, id);
        // The old pointer belongs to the run that was just replaced.
        run = m_Run.get();
    }
    AnimatorRun::Parameter* parameter = run->Find(id);
    if (!parameter) return ReportOnce(*this, "parameter", id);
    // In a made-up run, a parameter may stand for a request to show a state. A value other than 0
    // is then stored in the request's Present parameter instead, and the state named after the
    // number is started in layer 0: setting 7 fades to state "7" in 0 seconds. Setting 0 takes the
    // ordinary path and starts nothing.
    const MadeUpRequest* request = run->IsMadeUp && value != 0 ? detail::FindMadeUpRequest(id) : nullptr;
    if (!request) return run->Set(*parameter, value);
    SetParameter(request->Present, value);
    const std::string state = std::to_string(ToInt(value));
    const auto [layer, index] = Find(std::string_view(state), 0);
    layer->Fade(index, 0, 0);
}

// All kinds pass through the same two functions as a double, which holds every int and float
// exactly. A flag or trigger is set as 1 and cleared as 0.
int Animator::GetInteger(AnimationId parameter) const { return ToInt(GetParameter(parameter)); }
void Animator::SetInteger(AnimationId parameter, int value) { SetParameter(parameter, value); }
float Animator::GetFloat(AnimationId parameter) const { return static_cast<float>(GetParameter(parameter)); }
void Animator::SetFloat(AnimationId parameter, float value) { SetParameter(parameter, value); }
bool Animator::GetFlag(AnimationId parameter) const { return GetParameter(parameter) != 0; }
void Animator::SetFlag(AnimationId parameter, bool value) { SetParameter(parameter, value); }
void Animator::SetTrigger(AnimationId parameter) { SetParameter(parameter, 1); }
void Animator::ResetTrigger(AnimationId parameter) { SetParameter(parameter, 0); }

void Animator::SetKeepsState(bool keeps) {
    Run(); // processes everything so far with the old setting
    m_KeepsState = keeps;
}

void Animator::SetController(Shared<AnimatorController> controller) {
    m_Controller = std::move(controller);
    m_Run = nullptr;
}

void Animator::Rebind() { m_Run = nullptr; }

void Animator::Evaluate(float seconds) {
    if (GetSceneObject()->IsActiveInHierarchy()) StepRun(seconds * m_Speed, seconds);
}

void Animator::Step(float seconds) { StepRun(seconds * m_Speed, seconds); }

void Animator::StepRun(float seconds, float fadeSeconds) {
    const std::shared_ptr<AnimatorRun> run = Run(); // keeps the run alive, since handlers may replace it
    if (!run) return;
    AnimatorStep step{*this, *run, seconds, fadeSeconds, {}};
    // Asks again before each layer, because handlers that run during the step of one layer may
    // replace the run. The pose waits until all layers have advanced.
    for (AnimatorLayer& layer : run->Layers)
        if (step.GoesOn()) layer.Step(step);
    if (step.GoesOn())
        for (AnimatorLayer& layer : run->Layers) layer.Pose(*GetTransform());
    // Comes last, so the handlers run after the pose is applied. Events collected before a step
    // was cut short are raised too.
    Raise(step.Events);
}

} // namespace engine
