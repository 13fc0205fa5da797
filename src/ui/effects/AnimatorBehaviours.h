#pragma once

#include "core/Prelude.h"
#include "engine/anim/StateBehaviour.h"

// Behaviours that animator controllers attach to their states by name:
//     {"Name": "Wait", "Behaviours": [{"Class": "TimerNextSMB", "nextState": "Yawn", "time": 4, "crossfadetime": 0.2}]}

// Resets the requested animation: sets AnimIdx, which tells what is playing, to AnimRequest, and AnimRequest to 0.
class CommonAnimeSMB : public StateBehaviour {
public:
    void OnEnter(Animator& animator, const AnimatorState& state) override;
    DESCRIBED(CommonAnimeSMB);
};

// The same, for the effect of a cleared stage.
class Ef_ClearGOSMB : public CommonAnimeSMB {
    DESCRIBED(Ef_ClearGOSMB);
};

// Chooses the next state at random. The rates are cumulative: with 30 and 99, the first state is chosen in 31 of 100
// cases, and the second one otherwise.
class RandomAnimeSMB : public StateBehaviour {
public:
    struct RandomTransition {
        Text NextState;
        int32_t Rate = 0;
        DESCRIBED(RandomTransition);
    };
    void OnExit(Animator& animator, const AnimatorState& state) override;

private:
    List<RandomTransition> RandomTransitionList = List<RandomTransition>::Empty();
    DESCRIBED(RandomAnimeSMB);
};

// Sets a parameter to a new random number in each frame, from MinValue to MaxValue.
class RandomParameterSMB : public StateBehaviour {
public:
    void OnUpdate(Animator& animator, const AnimatorState& state) override;

private:
    Text ParameterName;
    int32_t MinValue = 0, MaxValue = 0;
    DESCRIBED(RandomParameterSMB);
};

// Continues with the next state after this many seconds. With 0, it continues when the state has played once.
class TimerNextSMB : public StateBehaviour {
public:
    void OnEnter(Animator& animator, const AnimatorState& state) override;
    void OnUpdate(Animator& animator, const AnimatorState& state) override;

private:
    Text nextState;
    float time = 0, crossfadetime = 0;
    float waittime = 0;
    bool fading = false;
    DESCRIBED(TimerNextSMB);
};
