/*
 * Checks when routines and tasks start, wait, resume and end. The coroutines add marks to the
 * fixture's Story, and Told() hands over what was added since it was last asked, so each
 * expectation covers only the steps just made. Routines belong to the activity of the scene object
 * that runs them, while tasks go on when it is inactive and are cancelled when their owner is
 * destroyed. Coroutines that are methods also depend on their own object, whoever runs them. Guard
 * and Careful make the destruction of a coroutine's locals visible in the Story.
 */
#include "engine/async/Strands.h"
#include "engine/async/Task.h"
#include "engine/async/WorkerPool.h"
#include "engine/frame/Time.h"
#include "engine/objects/SceneObject.h"
#include "engine/testing/GameTest.h"

namespace engine {
namespace {

struct Host : Component {};

struct RoutineTest : GameTest {
    Ref<Host> Cat = SceneObject::Create("cat")->AddComponent<Host>();
    std::string Story;

    // Hides the version of the base, so that a frame lasts 0.1 s here and the waits in seconds can
    // be counted in frames.
    void Frames(int count) { GameTest::Frames(count, 0.1f); }
    std::string Told() { return std::exchange(Story, {}); }
};

// Writes 0 at once, one more number per frame, and "." in the frame after the last number. With 0
// steps it writes "." without waiting.
Routine Count(std::string& story, int steps) {
    for (int i = 0; i < steps; ++i) {
        story += std::to_string(i);
        co_await Frame();
    }
    story += ".";
}

TEST_F(RoutineTest, RunsToItsFirstWaitInsideTheCallAndEndsWithItsObjectsActivity) {
    const Routine routine = Cat->StartRoutine(Count(Story, 3));
    EXPECT_EQ(Told(), "0");
    Frames(1);
    EXPECT_EQ(Told(), "1");
    // Disabling the component doesn't stop the routine; deactivating its scene object below does.
    Cat->SetEnabled(false);
    Frames(1);
    EXPECT_EQ(Told(), "2");
    Cat->GetSceneObject()->SetActive(false);
    EXPECT_FALSE(routine.IsRunning());
    Cat->StartRoutine(routine);
    EXPECT_FALSE(routine.IsRunning()) << "nothing starts on an inactive object";
    Cat->GetSceneObject()->SetActive(true);
    // Activating the object again does not resume the routine by itself; it has to be started
    // again.
    Frames(1);
    EXPECT_EQ(Told(), "");
    Cat->StartRoutine(routine); // continues after the interrupted wait
    EXPECT_EQ(Told(), ".");
    EXPECT_FALSE(routine.IsRunning());
    EXPECT_TRUE(routine);
}

Routine Nest(std::string& story) {
    // Ends without waiting, so the next Count begins in the same step and the story starts with
    // ".0".
    co_await Count(story, 0);
    co_await Count(story, 1);
    story += "!";
}

TEST_F(RoutineTest, NestedRoutinesCostOnlyTheFramesThatTheyWait) {
    Cat->StartRoutine(Nest(Story));
    EXPECT_EQ(Told(), ".0");
    Frames(1);
    EXPECT_EQ(Told(), ".!");
}

Routine Await(Routine other, std::string& story) {
    co_await other;
    story += "after";
}

TEST_F(RoutineTest, WhoAwaitsARunningOneGoesOnInTheFrameOfItsEnd) {
    const Routine later = Count(Story, 1);
    Cat->StartRoutine(Await(later, Story)); // "later" hasn't started yet, so it runs as a part of this routine
    EXPECT_EQ(Told(), "0");
    Frames(1);
    EXPECT_EQ(Told(), ".after");

    Routine running = Count(Story, 2);
    Routine first = Await(running, Story);
    Cat->StartRoutine(running);
    // "running" was started on its own before, so this one only waits for it: "." and "after" come
    // in the same frame.
    Cat->StartRoutine(first);
    Frames(1);
    EXPECT_EQ(Told(), "01");
    Frames(1);
    EXPECT_EQ(Told(), ".after");

    running = Cat->StartRoutine(Count(Story, 5));
    Cat->StartRoutine(Await(running, Story));
    running.Stop();
    Frames(1);
    EXPECT_EQ(Told(), "0after") << "what was stopped will not end, so nobody waits for it";
}

Routine Timed(std::string& story) {
    co_await Seconds(0);
    story += "a";
    co_await Seconds(0.25);
    story += "b";
    bool open = true;
    // The condition is true already, so this wait costs no frame, while UntilLater below takes one
    // with the same condition.
    co_await Until([&] { return open; });
    story += "c";
    co_await UntilLater([&] { return open; });
    story += "d";
    co_await EndOfFrame();
    story += "e";
    co_await BeforeUpdates();
    story += "f";
}

TEST_F(RoutineTest, WaitsEndAsTheyShould) {
    Cat->StartRoutine(Timed(Story));
    Frames(1);
    EXPECT_EQ(Told(), "a");
    // Seconds counts scaled time, so at scale 0 the wait makes no progress in any number of
    // frames.
    Time::SetScale(0);
    Frames(5);
    EXPECT_EQ(Told(), "");
    Time::SetScale(3);
    // This frame adds 0.1 * 3 = 0.3 s, which is enough for the wait of 0.25 s.
    Frames(1);
    EXPECT_EQ(Told(), "bc");
    Frames(1);
    EXPECT_EQ(Told(), "de");
    Frames(1);
    EXPECT_EQ(Told(), "f");
}

// Leaves a mark when the locals of a coroutine are destroyed, whether it ran to its end or was
// cancelled at a wait.
struct Guard {
    std::string& Story;
    ~Guard() { Story += "guard "; }
};

Task<int> Answer(std::string& story) {
    const Guard guard{story};
    co_await Seconds(0.1);
    co_return 42;
}
Task<> Ask(std::string& story) {
    const Guard guard{story};
    story += std::to_string(co_await Answer(story)) + " ";
}

TEST_F(RoutineTest, TasksPassResultsAndEndWithTheirOwner) {
    Cat->GetSceneObject()->SetActive(false);
    Task<> task = StartTask(Cat, Ask(Story));
    // Answer destroys its guard before Ask gets the 42, and Ask's own guard goes last.
    Frames(2);
    EXPECT_EQ(Told(), "guard 42 guard ") << "a task goes on while its object is inactive";
    task = StartTask(Cat, Ask(Story));
    Destroy(Cat);
    Frames(1);
    EXPECT_EQ(Told(), "guard guard ");
    EXPECT_TRUE(task.WasCancelled());
}

Task<> Patient(CancelToken token, std::string& story) {
    // OrCancelled reports the cancelling as a result and lets the task go on.
    const bool cancelled = co_await Seconds(9).OrCancelled(token);
    if (cancelled) story += "told ";
    const Guard guard{story};
    // Unless ends the task at the wait instead. The token is cancelled already when the test gets
    // here, so "never" is not reached, but the guard is destroyed.
    co_await Seconds(9).Unless(token);
    story += "never";
}

TEST_F(RoutineTest, CancellingEndsAWaitOrAnswersIt) {
    CancelSource source;
    StartTask(Cat, Patient(source.Token(), Story));
    Frames(1);
    source.Cancel();
    EXPECT_EQ(Told(), "");
    Frames(2);
    EXPECT_EQ(Told(), "told guard ");
}

Task<> Fail() {
    // Moves the error to a later frame, so that it isn't thrown within StartTask.
    co_await Frame();
    ThrowError(ErrorKind::State, "no milk");
}
Task<> Catch(std::string& story) {
    try {
        co_await Fail();
    } catch (const Error& error) {
        story += error.what();
    }
}

TEST_F(RoutineTest, ErrorsReachWhoAwaitsElseTheLog) {
    StartTask(Cat, Catch(Story));
    Frames(1);
    EXPECT_EQ(Told(), "no milk");
    StartTask(Cat, Fail());
    Frames(1);
    ExpectError("task of cat, Host: no milk");
}

Routine Captures(std::string& story) {
    for (int i = 0; i < 2; ++i) {
        co_await EndOfFrame();
        story += "end ";
        co_await Frame();
        story += "next ";
    }
    co_await EndOfFrame();
    co_await EndOfFrame();
    story += "two ends";
}

TEST_F(RoutineTest, BehindTheEndOfAFrameComesTheNextOne) {
    Cat->StartRoutine(Captures(Story));
    Frames(1);
    EXPECT_EQ(Told(), "end ");
    Frames(1);
    EXPECT_EQ(Told(), "next end ");
    // The routine writes "next " and passes the first of its two EndOfFrame waits in this frame;
    // the second one needs the end of another frame.
    Frames(1);
    EXPECT_EQ(Told(), "next ");
    Frames(1);
    EXPECT_EQ(Told(), "two ends");
}

struct Door : Component {
    int Angle = 0;
    Routine Swing() {
        while (true) {
            // The condition changes a member each time it is asked, so it must not be asked again
            // once the door is freed.
            co_await Until([this] { return ++Angle > 0; });
            co_await Frame();
        }
    }
    Task<int> Measure() {
        co_await Seconds(9);
        co_return Angle;
    }
};
Routine Watch(Ref<Door> door, std::string& story) {
    co_await door->Swing();
    story += "gone ";
    co_await Frame();
    const Guard guard{story};
    const int angle = co_await door->Measure();
    story += std::to_string(angle);
}

TEST_F(RoutineTest, MethodsEndWithTheirObjectWhoeverRunsThem) {
    const Ref<Door> doors[] = {SceneObject::Create("a")->AddComponent<Door>(),
                               SceneObject::Create("b")->AddComponent<Door>()};
    const Routine watch = Cat->StartRoutine(Watch(doors[0], Story));
    const Routine swing = Cat->StartRoutine(doors[1]->Swing());
    // Stopped but not finished, it could be started again. Destroying its door must rule that out
    // too, as the start further down shows.
    swing.Stop();
    Frames(2);
    Destroy(doors[1]);
    Destroy(doors[0]->GetSceneObject());
    Frames(1);
    Cat->StartRoutine(swing);
    EXPECT_FALSE(swing.IsRunning());
    Frames(1);
    EXPECT_EQ(Told(), "gone ") << "who awaited it goes on";
    EXPECT_TRUE(watch.IsRunning());
    ExpectError("used while absent: a Door"); // thrown in the next step of Watch
    Frames(2);
    EXPECT_FALSE(watch.IsRunning());
}

Task<int> Endless() {
    co_await Until([] { return false; });
    co_return 1;
}
Routine AwaitValue(Task<int> task, std::string& story) {
    const Guard guard{story};
    story += std::to_string(co_await task);
}

TEST_F(RoutineTest, WhoAwaitsAValueThatNeverComesEndsQuietly) {
    const Ref<Host> other = SceneObject::Create("other")->AddComponent<Host>();
    const Task<int> task = StartTask(other, Endless());
    const Routine routine = Cat->StartRoutine(AwaitValue(task, Story));
    // Stopping keeps the wait and the locals, so after the new start the routine still waits and
    // "guard " is written only once, at its end.
    routine.Stop();
    Cat->StartRoutine(routine);
    Frames(1);
    EXPECT_TRUE(routine.IsRunning());
    // The task ends without an int, so there is nothing to resume the routine with. It ends at its
    // co_await, which destroys the guard, and no error is expected.
    Destroy(other);
    Frames(2);
    EXPECT_FALSE(routine.IsRunning());
    EXPECT_EQ(Told(), "guard ");
}

Task<> Compute(std::string& story) {
    const std::thread::id main = std::this_thread::get_id();
    co_await OnWorker();
    const bool elsewhere = std::this_thread::get_id() != main;
    co_await OnMain();
    story += elsewhere && std::this_thread::get_id() == main ? "computed" : "wrong thread";
}

TEST_F(RoutineTest, ATaskThatIsAwayOnAWorkerEndsWithTheGame) {
    StartTask(Cat, Compute(Story));
    Restart();
    GameTest::Frames(2);
    EXPECT_EQ(Told(), "");
}

TEST_F(RoutineTest, ComputesOnAWorker) {
    StartTask(Cat, Compute(Story));
    // Lets the part on the worker finish; the part behind OnMain needs the frames that follow.
    FinishWorkers();
    Frames(2);
    EXPECT_EQ(Told(), "computed");
}

TEST_F(RoutineTest, AWaitThatNeverEndsIsFoundAndNamed) {
    Cat->StartRoutine(Count(Story, 2000));
    Text report;
    try {
        // The 2000 steps far outlast the limit of 50 frames, so this throws an error that lists
        // what is still waiting.
        RunUntil([&] { return Story.ends_with("."); }, 50);
    } catch (const Error& error) {
        report = error.what();
    }
    EXPECT_TRUE(report.Contains("not so after 50 frames")) << report.View();
    // The report names the place of the wait in Count, so moving that wait up or down in the
    // source changes the expected text.
    EXPECT_TRUE(report.Contains("routine of cat:Host at RoutineTest.cpp:24 waits for the next frame")) << report.View();
}

// Writes to its object when it is destroyed, like a routine that must put something back.
struct Careful {
    std::string& Story;
    int* Held;
    // The exchange shows the order: the first cleanup reads the real value and leaves -1 for the
    // second. A 0 would mean that the object's destructor ran before.
    ~Careful() { Story += "put down " + std::to_string(std::exchange(*Held, -1)) + " "; }
};
struct Holder : Component {
    int Held = 7;
    Routine Hold(std::string& story) {
        const Careful careful{story, &Held};
        co_await Until([] { return false; });
    }
    Task<int> Work(std::string& story) {
        const Careful careful{story, &Held};
        co_await Until([] { return false; });
        co_return 1;
    }
    ~Holder() override { Held = 0; }
};
struct PlainHolder : Object {
    int Held = 8;
    Task<> Hold(std::string& story) {
        const Careful careful{story, &Held};
        co_await Until([] { return false; });
    }
    ~PlainHolder() override { Held = 0; }
};

TEST_F(RoutineTest, AMethodCleansUpBeforeItsObjectIsFreedWhoeverRunsIt) {
    // It captures nothing on purpose: parameters are kept in the coroutine's frame, but captures
    // would belong to the lambda object, which may be gone when the routine resumes.
    const auto await = [](Ref<Holder> holder, std::string& story) -> Routine {
        co_await holder->Hold(story);
        story += "went on ";
    };
    for (const bool now : {false, true}) {
        const Ref<Holder> holder = SceneObject::Create("holder")->AddComponent<Holder>();
        Cat->StartRoutine(await(holder, Story));
        StartProcessTask(holder->Work(Story));
        // DestroyNow runs the cleanups within the call, Destroy leaves them to the next frame.
        // Either way the awaiting routine goes on one frame after them.
        if (now) DestroyNow(holder->GetSceneObject());
        else Destroy(holder->GetSceneObject());
        EXPECT_EQ(Told(), now ? "put down 7 put down -1 " : "");
        Frames(1);
        EXPECT_EQ(Told(), now ? "went on " : "put down 7 put down -1 ");
        Frames(1);
        EXPECT_EQ(Told(), now ? "" : "went on ");
    }
    Shared<PlainHolder> plain = New<PlainHolder>();
    StartProcessTask(plain->Hold(Story));
    // Drops the last reference, which frees the object at once; the task's locals must be
    // destroyed before that, while Held is still 8.
    plain = nullptr;
    EXPECT_EQ(Told(), "put down 8 ");
}

} // namespace
} // namespace engine
