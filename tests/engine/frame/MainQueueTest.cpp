/*
 * Checks the queue through which any thread hands calls to the main thread: they run in the order
 * of posting, and none is lost.
 */
#include "engine/frame/MainQueue.h"

#include "engine/files/Log.h"

#include <gtest/gtest.h>

#include <thread>

namespace engine {
namespace {

TEST(MainQueue, RunsInOrderPastErrorsAndKeepsNestedCallsForTheNextFrame) {
    // The queue is shared, so leftovers of other tests are removed first.
    ClearPosted();
    Log::Capture log;
    std::string order;
    PostToMain([&] {
        order += 'a';
        // Posted while the queue is running, this call has to wait for the second RunPosted.
        PostToMain([&] { order += 'd'; });
    });
    PostToMain([] { ThrowError(ErrorKind::State, "a failing call"); });
    PostToMain([&] { order += 'b'; });
    RunPosted();
    EXPECT_EQ(order, "ab");
    EXPECT_EQ(log.Count(Log::Level::Error, "a failing call"), 1);
    RunPosted();
    EXPECT_EQ(order, "abd");
}

TEST(MainQueue, LosesNothingThatManyThreadsPost) {
    ClearPosted();
    // No lock is needed, since only this thread runs the posted calls.
    int runs = 0;
    {
        // The threads are joined at the end of the block. Everything is posted by then, and the
        // last RunPosted gets the rest.
        std::vector<std::jthread> threads;
        for (int t = 0; t < 4; ++t)
            threads.emplace_back([&] {
                for (int i = 0; i < 1000; ++i) PostToMain([&] { ++runs; });
            });
        while (runs < 2000) RunPosted();
    }
    RunPosted();
    EXPECT_EQ(runs, 4000);
}

} // namespace
} // namespace engine
