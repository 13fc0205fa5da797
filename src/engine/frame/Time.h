#pragma once

#include <cstdint>

namespace engine {

// The clocks of the frame loop. Main thread only.
class Time {
public:
    // Seconds of the present frame: scaled, and as they passed. A pause counts in neither, and of a frame that took
    // longer than LongestStep only so much, since whatever moves would skip what it should show.
    static constexpr float LongestStep = 0.1f;
    static float Delta();
    static float RealDelta();
    // The same for what doesn't wait for the game, such as a sound: all the time that the frame took.
    static float WholeDelta();
    // Sums of the two since the start.
    static double Seconds();
    static double UnscaledSeconds();
    // Never stops, not even while the machine sleeps.
    static double RealSeconds();
    static double SecondsSinceSceneLoad();
    static void MarkSceneLoad();

    // 0 to 20; acts at once on all that runs in game time.
    static float Scale();
    static void SetScale(float scale);

    static uint64_t FrameCount();

    // Called by the frame loop.
    static void Advance(float realDelta);
    // Real time then passes only by Advance and PassRealSeconds, which tests want, and each frame counts whole.
    static void UseManualClock();
    static void PassRealSeconds(double seconds);
    static void Reset();
};

} // namespace engine
