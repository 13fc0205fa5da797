#pragma once

#include "engine/anim/AnimationClip.h"
#include "engine/anim/StateBehaviour.h"

namespace engine {

struct ControllerPlan;

ENUM(ParameterKind, uint8_t, Integer, Float, Flag, Trigger);
struct ControllerParameter {
    Text Name;
    ParameterKind Kind = ParameterKind::Integer;
    float Start = 0;

    DESCRIBED(ControllerParameter);
};

ENUM(Comparison, uint8_t, Equal, NotEqual, Greater, Less);
// A flag or trigger that is set equals 1.
struct TransitionCondition {
    Text Parameter;
    Comparison Test = Comparison::Equal;
    float Value = 1;

    DESCRIBED(TransitionCondition);
};

// The way from one state to another, taken when all conditions hold.
struct ControllerTransition {
    Text To;
    List<TransitionCondition> Conditions;
    float After = 0; // not before so many passes of the state
    float Fade = 0;  // seconds

    DESCRIBED(ControllerTransition);
};

struct ControllerState {
    Text Name;
    Shared<AnimationClip> Clip; // a state without one has ended as soon as it begins
    bool Loops = false;
    float Speed = 1;
    List<ControllerTransition> Transitions;
    List<AuthoredBehaviour> Behaviours;

    // What content writes in place of a clip's address and of behaviours:
    Shared<BodyMotion> Motion;    // of a clip for this state alone, which may have more below
    JsonValue OwnClip;                // a clip for this state alone
    List<JsonValue> BehaviourContent; // {"Class": "TimerNextSMB", "time": 2}
    void AfterRead();

    DESCRIBED(ControllerState);
};

struct ControllerLayer {
    Text Name = "Base Layer";
    List<ControllerState> States; // it begins with the first
    List<ControllerTransition> FromAny;

    DESCRIBED(ControllerLayer);
};

// What an animator plays, and when: layers of states, parameters, and the transitions that follow them.
// It does not change any more once an animator has it, but for the events of its clips. For one without layers see
// MadeUpStates.h.
class AnimatorController : public Asset {
public:
    List<ControllerParameter> Parameters;
    List<ControllerLayer> Layers;

    // Each clip once, in the order of the states.
    List<Shared<AnimationClip>> Clips() const;
    // The name that a number stands for, or none.
    Text StateName(AnimationId state) const;

    // For animators.
    const ControllerPlan& Plan() const;

private:
    mutable std::shared_ptr<const ControllerPlan> m_Plan;

    DESCRIBED(AnimatorController);
};

} // namespace engine
