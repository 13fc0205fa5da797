#pragma once

#include "engine/anim/ClipRun.h"
#include "engine/anim/ControllerPlan.h"

namespace engine {

struct AnimatorRun;

// One step of an animator, as its layers see it.
struct AnimatorStep {
    Animator& Of;
    AnimatorRun& Run;
    float Seconds;     // at the animator's speed
    float FadeSeconds; // fades end whatever the speed is
    std::vector<ClipEvent> Events;

    // False once a handler destroyed the animator or had it start anew: the step ends there.
    bool GoesOn() const;
};

// One layer of an animator: the state that it plays, and the one that it fades to.
class AnimatorLayer {
public:
    AnimatorLayer(AnimatorRun& run, int index);

    // -1 when there is none.
    int Find(AnimationId state) const { return m_Plan->Find(state.Value); }
    // Seconds of one pass.
    float LengthOf(int state) const;

    // The present state at once, from this point on. Its behaviours hear of it in the next step.
    void Play(int state, double passes);
    // Only when it is not present already.
    void Continue(int state);
    // The fade begins in the next step.
    void Fade(int state, float seconds, double passes);

    AnimatorState Current() const { return Describe(m_Current); }
    AnimatorState Next() const { return Describe(m_Next); }
    bool IsFading() const { return m_Next.State >= 0; }
    const Shared<AnimationClip>& Clip() const { return m_Current.Clip.Clip(); }

    void Step(AnimatorStep& step);
    void Pose(Transform& root);

private:
    struct StateRun {
        int State = -1;
        bool Entered = false; // its behaviours know
        uint32_t BegunAt = 0; // after so many changes of parameters
        ClipRun Clip;
    };
    struct Request {
        int State = -1;
        float Seconds = 0;
        double Passes = 0;
    };
    struct BehaviourCopies {
        int State;
        std::vector<Shared<StateBehaviour>> All;
    };
    using BehaviourHandler = void (StateBehaviour::*)(Animator&, const AnimatorState&);

    AnimatorState Describe(const StateRun& run) const;
    StateRun Begin(int state, double passes) const;
    void Leave(StateRun& run);
    // The state that was faded to goes on alone.
    void EndFade();

    bool Holds(const ControllerPlan::Transition& transition) const;
    void FollowTransitions();
    void FollowRequest();
    void Advance(AnimatorStep& step);
    void TellChanges(AnimatorStep& step);
    void Tell(AnimatorStep& step, BehaviourHandler handler, int state, const AnimatorState& description);
    const std::vector<Shared<StateBehaviour>>& Behaviours(int state);

    AnimatorRun* m_Run;
    const ControllerPlan::Layer* m_Plan;
    int m_Index;
    StateRun m_Current;
    StateRun m_Next;
    Request m_Request;
    float m_FadeLength = 0;
    float m_FadePassed = 0;
    std::vector<std::pair<int, AnimatorState>> m_Left; // their behaviours do not know yet
    std::vector<BehaviourCopies> m_Behaviours;
};

} // namespace engine
