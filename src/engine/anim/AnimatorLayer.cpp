/*
 * Plays one layer of a controller as a state machine with a current state, an optional next state
 * that it fades to, and at most one pending request. Step calls the updates, picks a transition if
 * nothing else is under way, carries out the request, tells the behaviours about exits and
 * entries, and then advances the clips. Play and Continue switch at once, while Fade only stores a
 * request for the next Step. A state that ends is queued in m_Left with its last description, so
 * that its behaviours hear of it later from TellChanges.
 */
#include "engine/anim/AnimatorLayer.h"

#include "engine/anim/Animator.h"
#include "engine/anim/AnimatorRun.h"
#include "engine/files/Log.h"

namespace engine {

AnimatorLayer::AnimatorLayer(AnimatorRun& run, int index)
    : m_Run(&run), m_Plan(&run.Plan.Layers[index]), m_Index(index) {
    if (!m_Plan->States.empty()) m_Current = Begin(0, 0);
}

// A clip of 2 seconds at speed 2 gives 1 second. A speed of 0 or less counts as 1, which avoids a
// division by zero, and a state without a clip has length 0.
float AnimatorLayer::LengthOf(int state) const {
    const ControllerState& source = *m_Plan->States[state].Source;
    return source.Clip ? source.Clip->Length() / (source.Speed > 0 ? source.Speed : 1) : 0;
}

AnimatorState AnimatorLayer::Describe(const StateRun& run) const {
    AnimatorState state;
    state.Layer = m_Index;
    if (run.State < 0) return state;
    const ControllerPlan::State& plan = m_Plan->States[run.State];
    state.ShortId = plan.ShortId;
    state.FullId = plan.FullId;
    state.NormalizedTime = static_cast<float>(run.Clip.Passes());
    state.Length = LengthOf(run.State);
    state.Loops = plan.Source->Loops;
    return state;
}

AnimatorLayer::StateRun AnimatorLayer::Begin(int state, double passes) const {
    StateRun run;
    run.State = state;
    // Holds compares this number with those of the parameters, to see which of them changed after
    // the start.
    run.BegunAt = m_Run->Changes;
    const ControllerState& source = *m_Plan->States[state].Source;
    run.Clip.Start(source.Clip, source.Loops, passes);
    return run;
}

// Only an entered state is queued, so that OnExit isn't called for a state that was replaced
// before its OnEnter. The description must be taken before the run is reset.
void AnimatorLayer::Leave(StateRun& run) {
    if (run.Entered && !m_Plan->States[run.State].Source->Behaviours.IsEmpty())
        m_Left.push_back({run.State, Describe(run)});
    run = StateRun();
}

void AnimatorLayer::Play(int state, double passes) {
    m_Request = Request();
    Leave(m_Current);
    Leave(m_Next);
    m_Current = Begin(state, passes);
}

// A fade to this state is finished at once, and a fade away from it is dropped while its clip goes
// on from where it is. Otherwise the state starts anew. The pending request is lost in each case.
void AnimatorLayer::Continue(int state) {
    m_Request = Request();
    if (m_Next.State == state) EndFade();
    else if (m_Current.State == state) Leave(m_Next);
    else Play(state, 0);
}

void AnimatorLayer::Fade(int state, float seconds, double passes) { m_Request = {state, seconds, passes}; }

void AnimatorLayer::EndFade() {
    // FollowRequest calls this without a check. With no fade, the exchange would replace the
    // current state by an empty one.
    if (!IsFading()) return;
    Leave(m_Current);
    m_Current = std::exchange(m_Next, StateRun());
}

bool AnimatorLayer::Holds(const ControllerPlan::Transition& transition) const {
    // After counts passes of the clip: with 0.9, a clip of 2 seconds at speed 1 must have played
    // for 1.8 seconds.
    if (m_Current.Clip.Passes() < transition.After) return false;
    bool changed = false;
    for (const ControllerPlan::Condition& condition : transition.Conditions) {
        const auto [value, changedAt] = m_Run->Parameters[condition.Parameter];
        // A state begun at change 5 ignores change 5, which came before it, but notices change 6.
        changed = changed || changedAt > m_Current.BegunAt;
        // Tests for the opposite of each comparison, so that the first failed condition rejects
        // the transition.
        if (condition.Test == Comparison::Equal      ? value != condition.Value
            : condition.Test == Comparison::NotEqual ? value == condition.Value
            : condition.Test == Comparison::Greater  ? value <= condition.Value
                                                     : value >= condition.Value)
            return false;
    }
    // A transition to the current state requires a new request, or it would restart in every frame.
    return transition.To != m_Current.State || changed;
}

// The first transition that holds wins, and those from any state come before the state's own, so
// their order matters. It needs a current state, which Step ensures.
void AnimatorLayer::FollowTransitions() {
    for (const auto* transitions : {&m_Plan->FromAny, &m_Plan->States[m_Current.State].Transitions}) {
        for (const ControllerPlan::Transition& transition : *transitions) {
            if (!Holds(transition)) continue;
            // A used trigger falls back to 0, so that it causes one transition only. This happens
            // before the new state begins, whose BegunAt therefore already includes the reset.
            for (const ControllerPlan::Condition& condition : transition.Conditions)
                if (m_Run->Controller->Parameters[condition.Parameter].Kind == ParameterKind::Trigger)
                    m_Run->Set(m_Run->Parameters[condition.Parameter], 0);
            Fade(transition.To, transition.Fade, 0);
            return;
        }
    }
}

void AnimatorLayer::FollowRequest() {
    const Request request = std::exchange(m_Request, Request());
    if (request.State < 0) return;
    if (request.Seconds <= 0) return Play(request.State, request.Passes);
    // If A still fades to B when C is requested, B becomes current at once and the fade goes from
    // B to C.
    EndFade();
    m_Next = Begin(request.State, request.Passes);
    m_FadeLength = request.Seconds;
    m_FadePassed = 0;
}

void AnimatorLayer::Advance(AnimatorStep& step) {
    const auto advance = [&](StateRun& run, std::vector<ClipEvent>* events) {
        run.Clip.Advance(static_cast<double>(step.Seconds) * m_Plan->States[run.State].Source->Speed, events);
    };
    if (!IsFading()) return advance(m_Current, &step.Events);
    // The state that is being left raises no events, since its last one would end the new action.
    advance(m_Current, nullptr);
    advance(m_Next, &step.Events);
    m_FadePassed += step.FadeSeconds;
    if (m_FadePassed >= m_FadeLength) EndFade();
}

// The copies are made when a state first needs them and then kept, so that they keep their data
// when the state is entered again. Adding another state may move the entries and invalidate a
// returned reference.
const std::vector<Shared<StateBehaviour>>& AnimatorLayer::Behaviours(int state) {
    for (const BehaviourCopies& copies : m_Behaviours)
        if (copies.State == state) return copies.All;
    BehaviourCopies& copies = m_Behaviours.emplace_back(BehaviourCopies{state, {}});
    for (const AuthoredBehaviour& behaviour : m_Plan->States[state].Source->Behaviours)
        copies.All.push_back(behaviour.Copy());
    return copies.All;
}

void AnimatorLayer::Tell(AnimatorStep& step, BehaviourHandler handler, int state, const AnimatorState& description) {
    if (m_Plan->States[state].Source->Behaviours.IsEmpty()) return;
    // Loops over its own copy of the list, which stays valid whatever a handler does to the layer.
    const std::vector<Shared<StateBehaviour>> behaviours = Behaviours(state);
    for (const Shared<StateBehaviour>& behaviour : behaviours) {
        if (!step.GoesOn()) return;
        // An exception ends only the call of this behaviour. It is logged, and the next one still
        // gets its turn.
        try {
            (behaviour.Get()->*handler)(step.Of, description);
        } catch (...) {
            Log::Counted(Log::Level::Error,
                         (step.Of.GetSceneObject()->Path() + ", a behaviour of the state " +
                          m_Plan->States[state].Source->Name + ": " + DescribeError(std::current_exception()))
                             .View());
        }
    }
}

void AnimatorLayer::TellChanges(AnimatorStep& step) {
    // The behaviours may play another state in place of the next one.
    if (!m_Left.empty())
        for (const auto& [state, description] : std::exchange(m_Left, {}))
            Tell(step, &StateBehaviour::OnExit, state, description);
    for (StateRun* run : {&m_Current, &m_Next}) {
        if (run->State < 0 || run->Entered) continue;
        // Set before the call: if OnEnter plays another state, Leave then queues the exit of this
        // one. The new state is entered by the next TellChanges.
        run->Entered = true;
        Tell(step, &StateBehaviour::OnEnter, run->State, Describe(*run));
    }
}

void AnimatorLayer::Step(AnimatorStep& step) {
    if (m_Current.State < 0) return;
    // A state that Play has just set is skipped here, so that OnEnter comes before its first
    // OnUpdate.
    for (const StateRun* run : {&m_Current, &m_Next})
        if (run->Entered) Tell(step, &StateBehaviour::OnUpdate, run->State, Describe(*run));
    if (!IsFading() && m_Request.State < 0) FollowTransitions();
    FollowRequest();
    // Entries are told before the clips move. The second call below reports the state that a
    // finished fade has left.
    TellChanges(step);
    Advance(step);
    TellChanges(step);
}

void AnimatorLayer::Pose(Transform& root) {
    m_Current.Clip.Pose(root, 1);
    // Blends over the pose set above, so the order matters: 0.1 of 0.4 seconds gives a weight of
    // 0.25. The length is above 0, since FollowRequest plays shorter requests at once.
    if (IsFading()) m_Next.Clip.Pose(root, m_FadePassed / m_FadeLength);
}

} // namespace engine
