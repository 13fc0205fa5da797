#pragma once

#include "engine/anim/AnimatorController.h"

#include <vector>

namespace engine {

// A controller with resolved names, computed once for all its animators.
struct ControllerPlan {
    struct Condition {
        int Parameter;
        Comparison Test;
        float Value;
    };
    struct Transition {
        int To;
        std::vector<Condition> Conditions;
        float After;
        float Fade;
    };
    struct State {
        int32_t ShortId;
        int32_t FullId;
        const ControllerState* Source;
        std::vector<Transition> Transitions;
    };
    struct Layer {
        std::vector<State> States;
        std::vector<Transition> FromAny;

        int Find(int32_t id) const; // returns -1 if there is none
    };

    explicit ControllerPlan(const AnimatorController& controller);

    int FindParameter(int32_t id) const; // returns -1 if there is none

    std::vector<int32_t> Parameters;
    std::vector<Layer> Layers;

private:
    std::vector<Transition> Resolve(const List<ControllerTransition>& transitions, const Layer& layer,
                                    const std::string& place) const;
};

} // namespace engine
