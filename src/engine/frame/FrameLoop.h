#pragma once

#include "engine/describe/Enum.h"

#include <cstdint>

namespace engine {

// The steps of a frame, in order:
// - Answers: pause, focus and quit, then the results of worker threads, web and platform
// - Updates: OnStart and OnUpdate
// - EndOfFrame: coroutines that wait for the finished image
ENUM(FrameStep, uint8_t, Answers, BeforeUpdates, Updates, Routines, Tasks, Tweens, Navigation, Animators, LateUpdates,
     Cameras, Destruction, Layout, Drawing, EndOfFrame, LastDestruction);

class FrameLoop {
public:
    // Runs one frame. While the game is paused, only passes on the requests below, and shows notifications that are
    // due.
    static void Run(float realDelta);

    // Called when the window is minimised or restored. The handlers are called in the next Run.
    static void RequestPause(bool paused);
    static void RequestFocus(bool focused);
    static void RequestQuit();
    static bool IsPaused();
    static bool HasQuit();

    // Called after the handlers of a pause, to end the sounds that they stopped: no frame follows that would do it.
    static inline void (*s_WhenPaused)() = nullptr;

    static FrameStep CurrentStep();
    static void Reset();
};

// Lets a module take part in a step, after the step's own work:
//     static FrameHook s_Hook(FrameStep::Tweens, &StepTweens);
// Hooks of one step run in ascending order; no two may have the same order.
struct FrameHook {
    FrameHook(FrameStep step, void (*run)(), int order = 0);
};

} // namespace engine
