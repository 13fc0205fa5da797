/*
 * Spaces frames evenly by sleeping until a due time that moves on by one interval per call, and
 * decides which frames are drawn.
 */
#include "engine/frame/Pacing.h"

#include "engine/async/Strands.h"
#include "engine/frame/Time.h"
#include "engine/values/Static.h"

#include <chrono>
#include <thread>

namespace engine {

namespace {

using Clock = std::chrono::steady_clock;

Static<int> s_Rate{60};
Static<int> s_DrawInterval{1};

} // namespace

int Pacing::TargetRate() { return s_Rate; }
void Pacing::SetTargetRate(int frames) { s_Rate = std::max(1, frames); }
void Pacing::SetDrawInterval(int frames) { s_DrawInterval = std::max(1, frames); }
bool Pacing::DrawsThisFrame() {
    // With an interval of 3, the frame counts 3, 6 and 9 are drawn.
    return s_DrawInterval == 1 || Time::FrameCount() % s_DrawInterval == 0 || Strands::AwaitsEndOfFrame();
}

float Pacing::AwaitFrame() {
    static Clock::time_point s_Last = Clock::now(), s_Due = s_Last;
    // After a late frame, the following ones keep their distance instead of catching up.
    s_Due = std::max(s_Due + std::chrono::nanoseconds(1'000'000'000 / s_Rate), Clock::now());
    std::this_thread::sleep_until(s_Due);
    const Clock::time_point now = Clock::now();
    // Measures from wake-up to wake-up, so the result includes the frame's work and any
    // oversleeping.
    return std::chrono::duration<float>(now - std::exchange(s_Last, now)).count();
}

} // namespace engine
