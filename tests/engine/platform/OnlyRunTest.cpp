#include "engine/platform/OnlyRun.h"

#include "engine/platform/Device.h"
#include "engine/testing/GameTest.h"

#include <sys/wait.h>
#include <unistd.h>

namespace engine {
namespace {

struct OnlyRunTest : GameTest {};

TEST_F(OnlyRunTest, HandsLinksToTheOneThatRuns) {
    List<Text> links;
    Device::Get().OnLink.Set(Process, [&](const Text& link) { links.Add(link); });
    {
        OnlyRun first;
        EXPECT_TRUE(first.Begin("tavro://start"));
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
        _exit(0);
    }
    wait(nullptr);
    EXPECT_TRUE(OnlyRun().Begin(""));
}

} // namespace
} // namespace engine
