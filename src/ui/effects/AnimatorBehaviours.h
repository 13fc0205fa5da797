#pragma once

#include "core/Prelude.h"
#include "engine/anim/StateBehaviour.h"

// What controllers attach to their states by these names:
//     {"Name": "Wait", "Behaviours": [{"Class": "TimerNextSMB", "nextState": "Yawn", "time": 4, "crossfadetime": 0.2}]}

// Takes over the number that was requested: AnimIdx tells what plays, and AnimRequest is free again.
class CommonAnimeSMB : public StateBehaviour {
public:
    void OnEnter(Animator& animator, const AnimatorState& state) override;
    DESCRIBED(CommonAnimeSMB);
};

// The same for the effect of a cleared stage.
class Ef_ClearGOSMB : public CommonAnimeSMB {
    DESCRIBED(Ef_ClearGOSMB);
};

// Draws what follows. The rates add up: 30 and 99 give the first state 31 times of 100, and else the second.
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

// Draws a parameter anew in each frame, both ends included.
class RandomParameterSMB : public StateBehaviour {
public:
    void OnUpdate(Animator& animator, const AnimatorState& state) override;

private:
    Text ParameterName;
    int32_t MinValue = 0, MaxValue = 0;
    DESCRIBED(RandomParameterSMB);
};

// Goes on after so many seconds, or without any after the first pass.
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
