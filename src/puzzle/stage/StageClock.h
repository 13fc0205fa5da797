#pragma once

#include "engine/async/Callback.h"
#include "puzzle/PuzzleGame.h"

#include <functional>

// What happens later, on the clock of the stage.
class StageClock : public PuzzleConcern {
public:
    using PuzzleConcern::PuzzleConcern;

    // The action comes after the delay, or as soon as the test answers true.
    void AddPuzzleInvoke(float delay, const Callback<>& action, const std::function<bool()>& finished = nullptr);
    void UpdatePuzzleInvokers(float deltatime);
    void Reset() { m_Invokers.Clear(); }

private:
    struct PuzzleInvoker {
        float delaytime = 0;
        Callback<> action;
        std::function<bool()> finishjudgefunc;
    };
    List<PuzzleInvoker> m_Invokers;
};
