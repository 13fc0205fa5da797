/*
 * Checks that a frame which takes too long is reported in the log while it hangs, along with the
 * component and handler that is running.
 */
#include "engine/frame/FrameWatch.h"

#include "engine/testing/GameTest.h"

#include <thread>

namespace engine {
namespace {

struct Sleeper : Component {
    // 400 ms exceed the limit of 0.25 s once, and the log must contain exactly one error for it.
    void OnUpdate() override { std::this_thread::sleep_for(std::chrono::milliseconds(400)); }
};

struct FrameWatchTest : GameTest {};

TEST_F(FrameWatchTest, NamesTheHandlerInWhichAFrameHangs) {
    const FrameWatch watch(0.25);
    SceneObject::Create("cat")->AddComponent<Sleeper>();
    Log::Capture log;
    Frames();
    EXPECT_EQ(log.Count(Log::Level::Error), 1);
    EXPECT_EQ(log.Count(Log::Level::Error, "a frame has not ended for 0.25 s, in Sleeper::OnUpdate"), 1);
}

} // namespace
} // namespace engine
