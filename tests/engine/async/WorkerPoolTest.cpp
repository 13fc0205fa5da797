/*
 * Checks that work runs on another thread while its answer is queued for the main thread.
 */
#include "engine/async/WorkerPool.h"

#include "engine/files/Log.h"
#include "engine/frame/MainQueue.h"

#include <gtest/gtest.h>

#include <thread>

namespace engine {
namespace {

TEST(WorkerPool, AnswersOnTheMainThreadWithTheErrorUnlessTheOwnerIsGone) {
    // The queue is shared, so answers left by earlier tests must not run here.
    ClearPosted();
    Object owner;
    auto gone = std::make_unique<Object>();
    std::thread::id worker;
    std::vector<std::string> answers;
    const auto then = [&](std::exception_ptr error) { answers.push_back(error ? DescribeError(error) : "done"); };

    RunOnWorker([&] { worker = std::this_thread::get_id(); }, {&owner, then});
    FinishWorkers();
    RunOnWorker([] { ThrowError(ErrorKind::Io, "the disk is full"); }, {&owner, then});
    RunOnWorker([] {}, {gone.get(), then});
    FinishWorkers();
    // The work is finished, but its answers wait until RunPosted, so only this thread touches the
    // vector.
    EXPECT_TRUE(answers.empty());
    // The owner goes after its work but before the answer, which is then dropped.
    gone.reset();
    RunPosted();

    EXPECT_NE(worker, std::this_thread::get_id());
    EXPECT_EQ(answers, (std::vector<std::string>{"done", "the disk is full"}));
}

TEST(WorkerPool, LogsErrorsThatNobodyWaitsFor) {
    Log::Capture log;
    RunOnWorker([] { ThrowError(ErrorKind::Io, "the disk is full"); });
    FinishWorkers();
    EXPECT_EQ(log.Count(Log::Level::Error, "the disk is full"), 1);
}

} // namespace
} // namespace engine
