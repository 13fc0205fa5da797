#pragma once

#include "engine/anim/ClipRun.h"
#include "engine/anim/ControllerPlan.h"

namespace engine {

struct AnimatorRun;

// The data of one animation step for the layers.
struct AnimatorStep {
    Animator& Of;
    AnimatorRun& Run;
    float Seconds;     // multiplied with the animator's speed
    float FadeSeconds; // not multiplied, so that fades end at any speed
    std::vector<ClipEvent> Events;

    // False if a handler has destroyed or reset the animator. The step must end then.
    bool GoesOn() const;
};

// A layer of an animator, with its current state and the one that it is fading to.
class AnimatorLayer {
public:
    AnimatorLayer(AnimatorRun& run, int index);

    // Returns the index of a state, or -1.
    int Find(AnimationId state) const { return m_Plan->Find(state.Value); }
    // Returns the length of a state in seconds.
    float LengthOf(int state) const;

    // Switches to a state at once, starting at this point. Its behaviours are called in the next step.
    void Play(int state, double passes);
    // Plays a state, unless it is current already.
    void Continue(int state);
    // Starts a fade in the next step.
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
        bool Entered = false; // true once the behaviours have been called
        uint32_t BegunAt = 0; // the number of parameter changes at its start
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
    // Makes the target state of the fade the current one.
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
    // States that have ended, but whose behaviours haven't been called yet.
    std::vector<std::pair<int, AnimatorState>> m_Left;
    std::vector<BehaviourCopies> m_Behaviours;
};

} // namespace engine
