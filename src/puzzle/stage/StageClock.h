#pragma once

#include "engine/async/Callback.h"
#include "engine/async/Steps.h"
#include "puzzle/PuzzleGame.h"

#include <functional>

// Runs delayed actions by the clock of the stage.
class StageClock : public PuzzleConcern {
public:
    using PuzzleConcern::PuzzleConcern;

    // Calls action after the delay, or as soon as finished returns true.
    void AddPuzzleInvoke(float delay, const Callback<>& action, const std::function<bool()>& finished = nullptr);
    // Runs a coroutine. Each value that it yields is the time in seconds until it continues; 0 is one step of the
    // board.
    //     Steps<float> Boosters::Swap() { Hide(); co_yield 0.5f; Show(); }
    void Run(Steps<float> course);
    void UpdatePuzzleInvokers(float deltatime);
    void Reset();
    bool IsIdle() const { return m_Invokers.IsEmpty() && m_Courses.empty(); }

private:
    struct PuzzleInvoker {
        float delaytime = 0;
        Callback<> action;
        std::function<bool()> finishjudgefunc;
    };
    struct Course {
        Steps<float> Actions;
        float Wait;
    };

    void GoOn(Steps<float> course);
    void UpdateCourses(float deltatime);

    List<PuzzleInvoker> m_Invokers;
    std::vector<Course> m_Courses;
    int32_t m_Resets = 0;
};
