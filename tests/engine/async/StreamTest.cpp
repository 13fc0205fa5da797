/*
 * Checks streams: what subscribers hear, in which order, and how a stream ends. Subjects are fed
 * by hand, and Listen turns what arrives into marks in Heard, so that values and endings can be
 * compared as one string. A stream ends once, by completing, by failing or by losing its sender,
 * and later values are ignored. The other cases cover subjects that keep values for late
 * subscribers, operators, streams made from functions, callbacks and scene objects, and tasks that
 * await a stream.
 */
#include "engine/async/Callback.h"
#include "engine/async/EventStream.h"
#include "engine/async/ObjectStreams.h"
#include "engine/async/Subscriptions.h"
#include "engine/async/Task.h"
#include "engine/objects/Transform.h"
#include "engine/testing/GameTest.h"

using namespace engine;

namespace {

struct StreamTest : GameTest {
    struct Listener : Object {};

    std::string Heard;
    Listener Me;

    // Records each value, "." for the end and "!" for an error.
    template <class T>
    Subscription Listen(const Observable<T>& stream, const std::string& mark = "") {
        // One handler serves both endings: the pointer is null when the stream just completes. The
        // mark stands before values only, not before endings.
        return stream.Subscribe(
            &Me, [this, mark](const T& value) { Heard += mark + std::to_string(value); },
            [this](std::exception_ptr error) { Heard += error ? "!" : "."; });
    }
    std::exception_ptr Failure() { return std::make_exception_ptr(Error(ErrorKind::Io, "lost")); }
};

} // namespace

TEST_F(StreamTest, OneEndingAndNothingAfterIt) {
    Subject<int> subject;
    Listen(subject);
    subject.Next(1);
    subject.Complete();
    subject.Next(2);
    subject.Fail(Failure());
    EXPECT_EQ(Heard, "1.");
    Listen(subject);
    EXPECT_EQ(Heard, "1..") << "a late subscriber hears the ending";
}

TEST_F(StreamTest, WaitersAreReleasedWhenTheSenderGoes) {
    {
        Subject<int> subject;
        Listen(subject.First());
    }
    // The subject completed nothing itself; its destruction ends the stream for those who still
    // wait.
    EXPECT_EQ(Heard, ".");
}

TEST_F(StreamTest, ADisposedSubscriptionIsSilentWithinTheSameDispatchAndJoinersWaitForTheNext) {
    Subject<> subject;
    // Declared before the first handler so that this can capture it by reference; it is filled in
    // below.
    Subscription second;
    subject.Subscribe(&Me, [&] {
        Heard += "a";
        second.Dispose();
        // Holds only in the first dispatch, so "c" joins once. It is silent in that dispatch and
        // heard in the second, giving "a" and then "ac".
        if (Heard == "a") subject.Subscribe(&Me, [&] { Heard += "c"; });
    });
    second = subject.Subscribe(&Me, [&] { Heard += "b"; });
    subject.Next();
    EXPECT_EQ(Heard, "a");
    subject.Next();
    EXPECT_EQ(Heard, "aac");
}

TEST_F(StreamTest, ABagEndsItsSubscriptionsTogetherAndFreesWhatTheyHold) {
    Subject<> subject;
    auto held = std::make_shared<int>();
    Subscriptions bag;
    for (int i = 0; i < 3; ++i) subject.Subscribe(&Me, [held] { ++*held; }).AddTo(bag);
    subject.Next();
    bag.Clear();
    // Each of the three handlers held a copy, so a count of 1 shows that Clear freed them all and
    // not merely silenced them.
    EXPECT_EQ(held.use_count(), 1);
    subject.Next();
    EXPECT_EQ(*held, 3);
}

TEST_F(StreamTest, LateSubscribersGetWhatTheirKindOfSubjectKeeps) {
    Replay<int> replay;
    Latest<int> latest(0);
    Result<int> result, failed;
    for (int i = 1; i <= 3; ++i) {
        replay.Next(i);
        latest.Next(i);
    }
    result.Next(7);
    // Ignored, since a Result is over with its first value: a late subscriber gets 7 and the
    // ending.
    result.Next(8);
    failed.Fail(Failure());
    Listen(replay, "r");
    Listen(latest, "l");
    Listen(result, "v");
    Listen(failed);
    EXPECT_EQ(Heard, "r1r2r3l3v7.!");
    EXPECT_EQ(latest.Value(), 3);
    latest.Complete();
    Heard.clear();
    // Once completed, Latest gives a late subscriber the ending alone and not the 3 again.
    Listen(latest);
    EXPECT_EQ(Heard, ".");
}

TEST_F(StreamTest, ALateSubscriberMissesNothingThatItCausesItself) {
    Latest<int> latest(1);
    latest.Subscribe(&Me, [&](int value) {
        Heard += std::to_string(value);
        // Sends 2 while the subscriber is still being given the 1 that was kept. The 2 must reach
        // it although Subscribe hasn't returned yet.
        if (value == 1) latest.Next(2);
    });
    latest.Next(3);
    EXPECT_EQ(Heard, "123");
}

TEST_F(StreamTest, OperatorsAreJoined) {
    Subject<int> a, b;
    // Of 1 to 4, the value 2 is the first to pass the filter. It becomes 1.0f, written as
    // "1.000000", and First then adds the ".".
    Listen(a.Filter([](int value) { return value % 2 == 0; }).Map([](int value) { return value * 0.5f; }).First());
    Listen(a.Merge(b), "m");
    Listen(a.Merge(b).First(), "f");
    for (int i = 1; i <= 4; ++i) a.Next(i);
    EXPECT_EQ(Heard, "m1f1.1.000000.m2m3m4");
    Heard.clear();
    // A merged stream ends only when both sources have ended, so this adds nothing to Heard.
    a.Complete();
    b.Next(5);
    b.Complete();
    EXPECT_EQ(Heard, "m5.");
}

TEST_F(StreamTest, AWatcherWaitsForItsConditionOnce) {
    Subject<> update;
    bool busy = true;
    update.Filter([&] { return !busy; }).First().Subscribe(&Me, [&] { Heard += "idle"; });
    update.Next();
    busy = false;
    update.Next();
    update.Next();
    EXPECT_EQ(Heard, "idle");
}

TEST_F(StreamTest, FirstHearsOneValueAlsoWhenItsHandlerCausesAnother) {
    Subject<int> subject;
    subject.First().Subscribe(&Me, [&](int value) {
        Heard += std::to_string(value);
        // First must end its subscription before it passes the value on; otherwise this 2 would be
        // heard as well.
        subject.Next(value + 1);
    });
    subject.Next(1);
    EXPECT_EQ(Heard, "1");
}

TEST_F(StreamTest, AFunctionRunsForEachSubscriberAndLearnsWhenItIsOver) {
    std::vector<Subscriber<int>> running;
    int stopped = 0;
    const auto stream = Observable<int>::From([&](Subscriber<int> to) {
        to.Next(0);
        // Runs when the subscription is over for either reason: the first one is disposed, the
        // second completes.
        to.WhenOver([&] { ++stopped; });
        running.push_back(to);
    });
    const Subscription first = Listen(stream, "a");
    Listen(stream, "b");
    EXPECT_EQ(Heard, "a0b0");
    first.Dispose();
    EXPECT_EQ(stopped, 1);
    EXPECT_FALSE(running[0].IsListening());
    // The disposed subscriber ignores its value, so only "b1" is added.
    for (const auto& to : running) to.Next(1);
    running[1].Complete();
    EXPECT_EQ(Heard, "a0b0b1.");
    EXPECT_EQ(stopped, 2);
    Heard.clear();
    // An error thrown by the function itself reaches the subscriber as a failure of the stream.
    Listen(Observable<int>::From([](Subscriber<int>) { ThrowAbsent("an animator"); }));
    EXPECT_EQ(Heard, "!");
}

TEST_F(StreamTest, AnUnheardFailureIsLogged) {
    ExpectError("lost");
    Subject<int> subject;
    // This subscriber takes no error, so the failure goes to the log instead of being lost.
    subject.Subscribe(&Me, [] {});
    subject.Fail(Failure());
}

TEST_F(StreamTest, ATaskAwaitsOneValueAndNeverHangs) {
    const auto wait = [](Observable<int> stream, std::string& heard) -> Task<> {
        // Empty when the stream ends without a value, so the task goes on in that case too.
        const Nullable<int> value = co_await stream;
        heard += value.HasValue() ? std::to_string(value.Value()) : "-";
    };
    Latest<int> present(5);
    Subject<int> later;
    auto ending = std::make_unique<Subject<int>>();
    // The function lets go of its subscriber without sending anything, which has to end the wait
    // like a destroyed subject does.
    const auto dropped = Observable<int>::From([](Subscriber<int>) {});
    StartProcessTask(wait(present, Heard));
    EXPECT_EQ(Heard, "5") << "a value that is there costs no frame";
    StartProcessTask(wait(later, Heard));
    StartProcessTask(wait(*ending, Heard));
    StartProcessTask(wait(dropped, Heard));
    later.Next(1);
    later.Next(2);
    ending.reset();
    Frames();
    // The marks follow the order in which the waits were over: the dropped stream, then the 1,
    // then the destroyed subject. The 2 came too late.
    EXPECT_EQ(Heard, "5-1-");
}

TEST_F(StreamTest, AwaitingACallbackEndsWhenItIsCalledReplacedOrLost) {
    struct Popup : Object {
        Callback<> OnClose;
    };
    const auto wait = [](Ref<Popup> popup, std::string& heard) -> Task<> {
        const Nullable<Nothing> closed = co_await EventStream(popup, popup->OnClose);
        heard += closed.HasValue() ? "closed " : "lost ";
    };
    auto called = std::make_unique<Popup>(), replaced = std::make_unique<Popup>(), freed = std::make_unique<Popup>();
    for (Popup* popup : {called.get(), replaced.get(), freed.get()}) StartProcessTask(wait(popup, Heard));
    Frames();
    EXPECT_EQ(Heard, "");
    called->OnClose();
    // Replacing the handlers throws out the one that the stream had added, so it can't be called
    // any more and the wait ends empty.
    replaced->OnClose = nullptr;
    freed.reset();
    Frames();
    EXPECT_EQ(Heard, "closed lost lost ");
}

TEST_F(StreamTest, OneFrameLaterKeepsTheOrderAndTheEnding) {
    Subject<int> subject;
    Listen(subject.OneFrameLater());
    subject.Next(1);
    subject.Next(2);
    subject.Complete();
    EXPECT_EQ(Heard, "");
    Frames();
    EXPECT_EQ(Heard, "12.");
}

TEST_F(StreamTest, ObjectsTellOfFramesParentsAndTheirEnd) {
    const Ref<SceneObject> lamp = SceneObject::Create("lamp"), room = SceneObject::Create("room");
    EveryFrame(lamp).Subscribe(&Me, [&] { Heard += "f"; });
    // Tells first after 2 frames and then after every 3 more, here in frames 2 and 5.
    EveryFrames(lamp, 2, 3).Subscribe(&Me, [&] { Heard += "n"; });
    Destroyed(lamp).Subscribe(
        &Me, [&] { Heard += "d"; }, [&](std::exception_ptr) { Heard += "."; });
    Frames(5);
    EXPECT_EQ(Heard, "ffnfffn");
    Heard.clear();
    ParentChanged(lamp).First().Subscribe(&Me, [&] { Heard += "p"; });
    // While the lamp is inactive its frames aren't told, but the change of its parent and its end
    // still are.
    lamp->SetActive(false);
    lamp->GetTransform()->SetParent(room->GetTransform());
    lamp->GetTransform()->SetParent({});
    Frames(2);
    Destroy(lamp);
    Frames(2);
    EXPECT_EQ(Heard, "pd.");
}

TEST_F(StreamTest, WatchTellsAValueAtOnceAndOnEachChange) {
    const Ref<SceneObject> lamp = SceneObject::Create("lamp");
    int hearts = 3;
    const Subscription watch =
        Watch(lamp, [&] { return hearts; }).Subscribe(&Me, [&](int value) { Heard += std::to_string(value); });
    // The value stays 3 in these frames, so it is told only once.
    Frames(2);
    hearts = 4;
    Frames(2);
    watch.Dispose();
    hearts = 5;
    Frames(2);
    EXPECT_EQ(Heard, "34");
}
