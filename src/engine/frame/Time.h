#pragma once

#include <cstdint>

namespace engine {

// The clocks of the frame loop. Main thread only.
class Time {
public:
    // Seconds of the present frame: scaled, and as they passed. A pause counts in neither.
    static float Delta();
    static float RealDelta();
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
    // Real time then passes only by Advance and PassRealSeconds, which tests want.
    static void UseManualClock();
    static void PassRealSeconds(double seconds);
    static void Reset();
};

} // namespace engine
