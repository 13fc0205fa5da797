#include "engine/frame/MainQueue.h"

#include "engine/files/Log.h"

#include <mutex>

namespace engine {

namespace {

struct Queue {
    std::mutex Lock;
    std::vector<std::function<void()>> Calls;

    std::vector<std::function<void()>> Take() {
        const std::lock_guard guard(Lock);
        return std::exchange(Calls, {});
    }
};

// Never destroyed, because worker threads may post until the process ends.
Queue& Posted() {
    static Queue* queue = new Queue;
    return *queue;
}

} // namespace

void PostToMain(std::function<void()> call) {
    const std::lock_guard guard(Posted().Lock);
    Posted().Calls.push_back(std::move(call));
}

void RunPosted() {
    for (std::function<void()>& call : Posted().Take()) {
        try {
            call();
        } catch (...) {
            Log::Error("A call posted to the main thread failed: " + DescribeError(std::current_exception()));
        }
        call = nullptr; // destroys the captures before the next call
    }
}

void ClearPosted() { Posted().Take(); }

} // namespace engine
