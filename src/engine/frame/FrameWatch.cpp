/*
 * A second thread watches a counter that each frame raises at its start and end, so an odd value
 * that stays the same means a frame that hangs. The main thread only writes atomics and never
 * waits for the watcher during a frame.
 */
#include "engine/frame/FrameWatch.h"

#include "engine/files/Log.h"
#include "engine/text/Format.h"

#include <chrono>
#include <condition_variable>
#include <mutex>
#include <thread>

namespace engine {

struct FrameWatch::Watcher {
    explicit Watcher(double seconds) : Thread([this, seconds] { Watch(seconds); }) {}
    ~Watcher() {
        {
            const std::lock_guard guard(Lock);
            IsOver = true;
        }
        Over.notify_one();
        Thread.join();
    }
    void Watch(double seconds);

    std::mutex Lock;
    std::condition_variable Over;
    bool IsOver = false;
    // Declared last: the thread uses the members above as soon as it starts.
    std::thread Thread;
};

FrameWatch::FrameWatch(double seconds) : m_Watcher(std::make_unique<Watcher>(seconds)) {}
FrameWatch::~FrameWatch() = default;

void FrameWatch::Watcher::Watch(double seconds) {
    using Clock = std::chrono::steady_clock; // doesn't advance while the machine sleeps
    Clock::time_point since = Clock::now();
    uint64_t seen = 0, reported = 0;
    std::unique_lock guard(Lock);
    // Checks ten times per period, so every 0.5 s for 5 s. A hanging frame is reported once,
    // because reported keeps its turn.
    while (!Over.wait_for(guard, std::chrono::duration<double>(seconds / 10), [this] { return IsOver; })) {
        const uint64_t turns = s_Turns;
        if (turns != seen) {
            seen = turns;
            since = Clock::now();
        } else if (turns % 2 == 1 && turns != reported &&
                   Clock::now() - since >= std::chrono::duration<double>(seconds)) {
            reported = turns;
            Log::Error(
                Format("a frame has not ended for {0} s, in {1}::{2}", seconds, s_Owner.load(), s_Handler.load()));
        }
    }
}

} // namespace engine
