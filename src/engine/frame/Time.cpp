/*
 * Keeps the clocks of the game, which Advance moves on once per frame from the measured duration.
 * Between two calls these values stay constant, so all code in a frame sees the same time; only
 * RealSeconds reads the system's clock directly, unless the manual clock is in use.
 */
#include "engine/frame/Time.h"

#include <algorithm>
#include <ctime>

namespace engine {

namespace {

struct Clocks {
    float Delta = 0, RealDelta = 0, WholeDelta = 0, Scale = 1;
    double Seconds = 0, UnscaledSeconds = 0, SceneLoad = 0;
    double Manual = 0;
    bool IsManual = false;
    uint64_t Frames = 0;
};
Clocks s_Clocks;

// CLOCK_BOOTTIME also counts the time in which the machine is suspended.
double SecondsSinceBoot() {
    timespec now;
    clock_gettime(CLOCK_BOOTTIME, &now);
    return static_cast<double>(now.tv_sec) + now.tv_nsec * 1e-9;
}
const double s_Start = SecondsSinceBoot();

} // namespace

float Time::Delta() { return s_Clocks.Delta; }
float Time::RealDelta() { return s_Clocks.RealDelta; }
float Time::WholeDelta() { return s_Clocks.WholeDelta; }
double Time::Seconds() { return s_Clocks.Seconds; }
double Time::UnscaledSeconds() { return s_Clocks.UnscaledSeconds; }
double Time::RealSeconds() { return s_Clocks.IsManual ? s_Clocks.Manual : SecondsSinceBoot() - s_Start; }
// Measured in game time, so it follows Scale and stands still during pauses.
double Time::SecondsSinceSceneLoad() { return s_Clocks.Seconds - s_Clocks.SceneLoad; }
void Time::MarkSceneLoad() { s_Clocks.SceneLoad = s_Clocks.Seconds; }
float Time::Scale() { return s_Clocks.Scale; }
void Time::SetScale(float scale) { s_Clocks.Scale = std::clamp(scale, 0.0f, 20.0f); }
uint64_t Time::FrameCount() { return s_Clocks.Frames; }

// With a Scale of 2, a frame of 0.5 s gives a WholeDelta of 0.5, a RealDelta of 0.1 and a Delta of
// 0.2.
void Time::Advance(float realDelta) {
    s_Clocks.WholeDelta = realDelta;
    s_Clocks.RealDelta = s_Clocks.IsManual ? realDelta : std::min(realDelta, LongestStep);
    s_Clocks.Delta = s_Clocks.RealDelta * s_Clocks.Scale;
    s_Clocks.UnscaledSeconds += s_Clocks.RealDelta;
    s_Clocks.Seconds += s_Clocks.Delta;
    s_Clocks.Manual += realDelta;
    ++s_Clocks.Frames;
}

void Time::UseManualClock() { s_Clocks.IsManual = true; }
void Time::PassRealSeconds(double seconds) { s_Clocks.Manual += seconds; }
void Time::Reset() { s_Clocks = Clocks(); }

} // namespace engine
