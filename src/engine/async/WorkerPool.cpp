/*
 * Runs queued jobs on three shared threads. RunOnWorker wraps a job so that its exceptions are
 * caught, and adds it to the one static pool, whose threads take jobs from the front of the queue.
 * If there is a callback, the outcome then travels to the main thread through PostToMain. A single
 * mutex guards the queue and the flags, and m_Open tells Finish when nothing is queued or running.
 */
#include "engine/async/WorkerPool.h"

#include "engine/files/Log.h"
#include "engine/frame/MainQueue.h"

#include <condition_variable>
#include <deque>
#include <mutex>
#include <thread>

namespace engine {

namespace {

class Pool {
public:
    Pool() {
        for (int i = 0; i < 3; ++i) m_Threads.emplace_back([this] { Run(); });
    }
    // Finishes all work, so that no file is left half written.
    ~Pool() {
        {
            const std::lock_guard guard(m_Lock);
            m_Ending = true;
        }
        m_Changed.notify_all();
        for (std::thread& thread : m_Threads) thread.join();
    }

    void Add(std::function<void()> work) {
        {
            const std::lock_guard guard(m_Lock);
            m_Queue.push_back(std::move(work));
            ++m_Open;
        }
        m_Changed.notify_one();
    }

    void KeepOrder(bool keepsOrder) {
        {
            const std::lock_guard guard(m_Lock);
            m_KeepsOrder = keepsOrder;
        }
        m_Changed.notify_all();
    }

    void Finish() {
        std::unique_lock guard(m_Lock);
        m_IsAwaited = true;
        m_Changed.notify_all();
        m_AllDone.wait(guard, [this] { return m_Open == 0; });
        m_IsAwaited = false;
    }

private:
    void Run() {
        std::unique_lock guard(m_Lock);
        while (true) {
            m_Changed.wait(guard, [this] {
                // In ordered mode a thread may start a job only if no other one runs and somebody
                // waits in Finish or the destructor.
                const bool mayWork = !m_KeepsOrder || (!m_IsWorking && (m_IsAwaited || m_Ending));
                return mayWork && (m_Ending || !m_Queue.empty());
            });
            // With an empty queue the wait ends only when the pool is ending, so a thread leaves
            // after the queue is drained.
            if (m_Queue.empty()) return;
            std::function<void()> work = std::move(m_Queue.front());
            m_Queue.pop_front();
            m_IsWorking = true;
            guard.unlock();
            work();
            // Destroys what the job captured while the lock is free, and before m_Open drops, so
            // that it is gone when Finish returns.
            work = nullptr;
            guard.lock();
            m_IsWorking = false;
            // In ordered mode the other threads sleep while m_IsWorking is set, so they must be
            // woken once it is cleared.
            if (m_KeepsOrder) m_Changed.notify_all();
            if (--m_Open == 0) m_AllDone.notify_all();
        }
    }

    std::mutex m_Lock;
    std::condition_variable m_Changed, m_AllDone;
    std::deque<std::function<void()>> m_Queue;
    int m_Open = 0; // queued or running
    bool m_Ending = false;
    bool m_KeepsOrder = false, m_IsWorking = false, m_IsAwaited = false;
    std::vector<std::thread> m_Threads;
};

Pool& Workers() {
    static Pool pool;
    return pool;
}

} // namespace

void RunOnWorker(std::function<void()> work) {
    Workers().Add([work = std::move(work)] {
        try {
            work();
        } catch (...) {
            Log::Error("Work on a worker thread failed: " + DescribeError(std::current_exception()));
        }
    });
}

void RunOnWorker(std::function<void()> work, Callback<std::exception_ptr> then) {
    // The lambda is mutable so that the callback can be moved on to the main thread's queue.
    Workers().Add([work = std::move(work), then = std::move(then)]() mutable {
        std::exception_ptr error;
        try {
            work();
        } catch (...) {
            error = std::current_exception();
        }
        PostToMain([then = std::move(then), error] { then(error); });
    });
}

void FinishWorkers() { Workers().Finish(); }
void KeepWorkersInOrder(bool areKept) { Workers().KeepOrder(areKept); }

} // namespace engine
