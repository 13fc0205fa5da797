#pragma once

#include "engine/describe/Enum.h"

#include <cstdint>

namespace engine {

// One frame, in order:
// - Answers: pause, focus and quit, then what worker threads, web and platform have to say
// - Updates: start and per-frame handlers
// - EndOfFrame: whoever waits for the finished picture
ENUM(FrameStep, uint8_t, Answers, BeforeUpdates, Updates, Routines, Tasks, Tweens, Navigation, Animators, LateUpdates,
     Cameras, Destruction, Layout, Drawing, EndOfFrame, LastDestruction);

class FrameLoop {
public:
    // Plays one frame. While the game is paused nothing happens.
    static void Run(float realDelta);

    // Minimising pauses: the handlers hear it at the start of the next call of Run.
    static void RequestPause(bool paused);
    static void RequestFocus(bool focused);
    static void RequestQuit();
    static bool IsPaused();
    static bool HasQuit();

    // Called when the handlers know of a pause, since no frame follows that could make it heard.
    static inline void (*s_WhenPaused)() = nullptr;

    static FrameStep CurrentStep();
    static void Reset();
};

// Lets a module take part in a step, after what the step does itself:
//     static FrameHook s_Hook(FrameStep::Tweens, &StepTweens);
// Of several in one step the one with the lowest order comes first; no two may have the same.
struct FrameHook {
    FrameHook(FrameStep step, void (*run)(), int order = 0);
};

} // namespace engine
