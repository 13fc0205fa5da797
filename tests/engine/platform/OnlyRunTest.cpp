/*
 * Checks that one run of the program at a time can begin in a data folder, and that later starts
 * hand their link to it. Begin returns true for the run that may go on and false for a start that
 * should end. The tests try this one after the other, after a killed process, from four threads at
 * once and with two folders.
 */
#include "engine/platform/OnlyRun.h"

#include "engine/files/Folders.h"
#include "engine/platform/Device.h"
#include "engine/testing/GameTest.h"

#include <sys/wait.h>
#include <unistd.h>
#include <atomic>
#include <thread>
#include <vector>

namespace engine {
namespace {

struct OnlyRunTest : GameTest {};

TEST_F(OnlyRunTest, HandsLinksToTheOneThatRuns) {
    List<Text> links;
    Device::Get().OnLink.Set(Process, [&](const Text& link) { links.Add(link); });
    {
        OnlyRun first;
        EXPECT_TRUE(first.Begin("tavro://start"));
        // Each OnlyRun here lives for one statement, like a second start that ends at once. The
        // empty link hands over nothing, so two links arrive, in the order of the starts.
        for (const char* link : {"", "tavro://a", "tavro://b"}) EXPECT_FALSE(OnlyRun().Begin(link));
        first.TakeLinks();
        EXPECT_EQ(links, List<Text>({"tavro://a", "tavro://b"}));
        EXPECT_FALSE(OnlyRun().Begin("")) << "a start that has ended takes nothing away";
    }
    EXPECT_TRUE(OnlyRun().Begin(""));
}

TEST_F(OnlyRunTest, BeginsAfterARunThatWasKilled) {
    if (fork() == 0) {
        OnlyRun killed;
        killed.Begin("");
        // Leaving with _exit runs no destructors, so the killed run has no chance to tidy up after
        // itself.
        _exit(0);
    }
    wait(nullptr);
    EXPECT_TRUE(OnlyRun().Begin(""));
}

TEST_F(OnlyRunTest, BeginsOnceWhenManyStartAtTheSameMoment) {
    for (int round = 0; round < 50; ++round) {
        // Each thread keeps its run alive until all four have tried. Otherwise the winner could
        // end early and a slower thread could rightly begin too, making the count 2.
        std::atomic<int> begun = 0, done = 0;
        const auto start = [&] {
            OnlyRun run;
            begun += run.Begin("");
            ++done;
            while (done < 4) std::this_thread::yield();
        };
        std::vector<std::jthread> others;
        for (int i = 0; i < 4; ++i) others.emplace_back(start);
        // Clearing the vector joins the threads, so the count is final when it is read.
        others.clear();
        ASSERT_EQ(begun, 1);
    }
}

TEST_F(OnlyRunTest, RunsInFoldersWithLongNames) {
    const Text home = Folders::Data() + "/" + std::string(120, 'a');
    Folders::Use(home + "/one");
    OnlyRun one;
    EXPECT_TRUE(one.Begin(""));
    EXPECT_FALSE(OnlyRun().Begin(""));
    Folders::Use(home + "/two");
    EXPECT_TRUE(OnlyRun().Begin("")) << "another home has a run of its own";
}

} // namespace
} // namespace engine
