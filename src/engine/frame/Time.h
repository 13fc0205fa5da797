#pragma once

#include <cstdint>

namespace engine {

// The clocks of the frame loop. Main thread only.
class Time {
public:
    static constexpr float LongestStep = 0.1f;
    // The duration of the current frame in seconds of game time. Pauses don't count, and a long frame counts as
    // LongestStep, so that nothing that moves jumps.
    static float Delta();
    // The same, but not changed by Scale.
    static float RealDelta();
    // The full duration of the frame, for things that don't wait for the game, such as sounds.
    static float WholeDelta();
    // The sum of Delta since the start.
    static double Seconds();
    // The sum of RealDelta since the start.
    static double UnscaledSeconds();
    // Real time, which also advances during pauses and while the machine sleeps.
    static double RealSeconds();
    static double SecondsSinceSceneLoad();
    static void MarkSceneLoad();

    // The speed of game time, from 0 to 20. A change applies from the next frame on.
    static float Scale();
    static void SetScale(float scale);

    static uint64_t FrameCount();

    // Called by the frame loop.
    static void Advance(float realDelta);
    // For tests: real time then only advances through Advance and PassRealSeconds, and long frames count fully.
    static void UseManualClock();
    static void PassRealSeconds(double seconds);
    static void Reset();
};

} // namespace engine
