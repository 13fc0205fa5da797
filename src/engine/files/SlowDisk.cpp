/*
 * Delays flushes by a time that all threads share, while each thread counts its own waits. The
 * constructor therefore resets only the count of the thread it runs on.
 */
#include "engine/files/SlowDisk.h"

#include <atomic>
#include <chrono>
#include <thread>

namespace engine {
namespace {

std::atomic<double> s_Seconds = 0;
thread_local int s_Waits = 0;

} // namespace

SlowDisk::SlowDisk(double seconds) {
    s_Seconds = seconds;
    s_Waits = 0;
}

SlowDisk::~SlowDisk() { s_Seconds = 0; }

int SlowDisk::Waits() const { return s_Waits; }

void detail::AwaitSlowDisk() {
    const double seconds = s_Seconds;
    if (seconds <= 0) return;
    ++s_Waits;
    std::this_thread::sleep_for(std::chrono::duration<double>(seconds));
}

} // namespace engine
