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
// A condition on a parameter. A flag or trigger that is set equals 1.
struct TransitionCondition {
    Text Parameter;
    Comparison Test = Comparison::Equal;
    float Value = 1;

    DESCRIBED(TransitionCondition);
};

// A transition to another state, which starts when all conditions are true.
struct ControllerTransition {
    Text To;
    List<TransitionCondition> Conditions;
    float After = 0; // the earliest time, in multiples of the state's length
    float Fade = 0;  // duration in seconds

    DESCRIBED(ControllerTransition);
};

struct ControllerState {
    Text Name;
    Shared<AnimationClip> Clip; // a state without a clip ends immediately
    bool Loops = false;
    float Speed = 1;
    List<ControllerTransition> Transitions;
    List<AuthoredBehaviour> Behaviours;

    // What templates may contain in place of the clip's address and of behaviours:
    Shared<BodyMotion> Motion;        // the motion of a clip that only this state uses; OwnClip may add to it
    JsonValue OwnClip;                // a clip that only this state uses
    List<JsonValue> BehaviourContent; // {"Class": "TimerNextSMB", "time": 2}
    void AfterRead();

    DESCRIBED(ControllerState);
};

struct ControllerLayer {
    Text Name = "Base Layer";
    List<ControllerState> States; // the first one is the initial state
    List<ControllerTransition> FromAny;

    DESCRIBED(ControllerLayer);
};

// The states, parameters and transitions of an animator. Once an animator uses it, it is immutable, apart from the
// events of its clips. If it has no layers, see MadeUpStates.h.
class AnimatorController : public Asset {
public:
    List<ControllerParameter> Parameters;
    List<ControllerLayer> Layers;

    // Returns all clips without duplicates, in the order of the states.
    List<Shared<AnimationClip>> Clips() const;
    // Returns the name for a number, or an empty text.
    Text StateName(AnimationId state) const;

    // Used by animators.
    const ControllerPlan& Plan() const;

private:
    mutable std::shared_ptr<const ControllerPlan> m_Plan;

    DESCRIBED(AnimatorController);
};

} // namespace engine
