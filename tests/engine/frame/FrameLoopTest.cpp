/*
 * Checks the order of events within a frame, what a pause and a quit do to it, and how the clock
 * treats long frames. The components append a word to a shared story whenever they are called.
 * Each test runs some frames and compares the story, so a handler that runs too early, too late or
 * twice changes the text.
 */
#include "engine/frame/FrameLoop.h"

#include "engine/frame/MainQueue.h"

#include "engine/testing/GameTest.h"
#include "engine/tween/Tweens.h"

namespace engine {
namespace {

Static<std::string> s_Story;
void Tell(const char* what) { s_Story += std::string(what) + " "; }

struct Early : Component {
    // The negative order puts this update before that of Teller, although the component is added
    // after it.
    static constexpr int UpdateOrder = -10;
    void OnUpdate() override { Tell("early"); }
};

struct Teller : Component {
    void OnStart() override { Tell("start"); }
    void OnUpdate() override { Tell("update"); }
    void OnLateUpdate() override { Tell("late"); }
    void OnDestroy() override { Tell("destroy"); }
    void OnPause(bool paused) override { Tell(paused ? "pause" : "resume"); }
    void OnFocus(bool focused) override { Tell(focused ? "focus" : "blur"); }
    void OnQuit() override { Tell("quit"); }

    Routine Act() {
        co_await Frame();
        Tell("routine");
        co_await EndOfFrame();
        Tell("captured");
    }
    Task<> Work() {
        co_await BeforeUpdates();
        Tell("before");
        co_await Frame();
        Tell("task");
    }
};

struct FrameLoopTest : GameTest {
    // Empties the story as well, so each comparison covers only what happened since the last one.
    static std::string Told() { return std::exchange<std::string>(s_Story, {}); }
};

TEST_F(FrameLoopTest, EverythingHasItsPlaceInTheFrame) {
    const Ref<Teller> teller = SceneObject::Create("cat")->AddComponent<Teller>();
    teller->AddComponent<Early>();
    PostToMain([] { Tell("answer"); });
    StartTask(teller, teller->Work());
    teller->StartRoutine(teller->Act());
    CallAfter(teller, 0, [] { Tell("call"); });
    // A delay of 0 still lets the object live through the updates of this frame. It is gone before
    // the routine and the task continue, so "captured" and "task" never appear.
    Destroy(teller, 0);
    Frames();
    EXPECT_EQ(Told(), "answer before start early update routine call late destroy ");
}

TEST_F(FrameLoopTest, APauseStopsFramesAndCountsInNoClock) {
    SceneObject::Create("cat")->AddComponent<Teller>();
    Frames();
    Told();
    const double seconds = Time::UnscaledSeconds();
    FrameLoop::RequestFocus(false);
    FrameLoop::RequestPause(true);
    // None of these frames updates anything or moves the clock, however many are requested.
    Frames(100);
    EXPECT_EQ(Told(), "blur pause ");
    EXPECT_EQ(Time::UnscaledSeconds(), seconds);
    FrameLoop::RequestPause(false);
    FrameLoop::RequestPause(false); // a second call has no effect
    Frames();
    EXPECT_EQ(Told(), "resume resume update late ");
    // The first step after the pause is as long as any other, without the time spent waiting.
    EXPECT_FLOAT_EQ(Time::RealDelta(), FrameTime);

    FrameLoop::RequestPause(true);
    FrameLoop::RequestQuit();
    // A quit is carried out even during a pause, when no updates run.
    Frames();
    EXPECT_EQ(Told(), "pause quit ") << "the last chance to store something";
    EXPECT_TRUE(FrameLoop::HasQuit());
}

// After a long frame, animations would skip a part if they advanced by the full time. Sounds have continued meanwhile.
TEST(Time, AFrameThatTookLongCountsOnlyInPart) {
    // The clock is shared by all tests, so it is reset before and after.
    Time::Reset();
    Time::Advance(2.5f);
    EXPECT_FLOAT_EQ(Time::Delta(), Time::LongestStep);
    EXPECT_FLOAT_EQ(Time::WholeDelta(), 2.5f);
    Time::Reset();
}

TEST(FrameHook, TheLinkerNeverDecidesWhoComesFirst) {
    const auto step = [] {};
    // The hook names no order and is refused. Hooks are static objects, and C++ doesn't define in
    // which order those of different source files are created.
    EXPECT_THROW(FrameHook(FrameStep::Animators, step), Error);
}

} // namespace
} // namespace engine
