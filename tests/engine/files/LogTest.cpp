/*
 * Checks which capture a log entry reaches and how often a repeated text is stored, with each test
 * reading the entries back from captures that live on its own stack.
 */
#include "engine/files/Log.h"

#include <gtest/gtest.h>

#include <thread>

namespace engine {
namespace {

TEST(Log, TheNewestCaptureTakesAnEntryAlone) {
    Log::Capture outer;
    Log::Error("Home/Header: no animator");
    {
        Log::Capture inner;
        std::vector<std::thread> threads;
        for (int i = 0; i < 4; ++i)
            threads.emplace_back([] {
                for (int n = 0; n < 100; ++n) Log::Verbose("expected");
            });
        for (std::thread& thread : threads) thread.join();
        EXPECT_EQ(inner.Count(Log::Level::Verbose, "expected"), 400);
        EXPECT_EQ(inner.Count(Log::Level::Error), 0);
    }
    // The inner capture has ended, so the outer one receives entries again. It holds the first
    // error and this warning, but none of the 400 entries that the threads wrote.
    Log::Warning("late");
    ASSERT_EQ(outer.Entries().size(), 2u);
    EXPECT_EQ(outer.Entries()[0].Text, "Home/Header: no animator");
    EXPECT_EQ(outer.Entries()[1].Level, Log::Level::Warning);
}

TEST(Log, WhatComesAgainAndAgainIsCounted) {
    Log::Capture log;
    // The 150 equal errors leave three entries, the third at the 100th time. The other text has
    // its own count, which makes four.
    for (int i = 0; i < 150; ++i) Log::Counted(Log::Level::Error, "no mouth");
    Log::Counted(Log::Level::Error, "no tail");
    ASSERT_EQ(log.Entries().size(), 4u);
    EXPECT_EQ(log.Entries()[2].Text, "no mouth (for the 100th time)");
}

} // namespace
} // namespace engine
