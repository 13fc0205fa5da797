/*
 * Checks how a callback runs, replaces, skips and frees its handlers. Handlers are registered for
 * an owner object and mostly write a short mark into the fixture's Heard string, so comparing one
 * string shows which of them ran, how often and in which order. Several cases change the callback,
 * destroy it or lose an owner in the middle of a call. The last one looks at an event as a stream,
 * which ends with the object that holds the event.
 */
#include "engine/async/EventStream.h"
#include "engine/async/UiEvent.h"

#include "engine/files/Log.h"

using namespace engine;

namespace {

struct Listener : Object {
    std::string* Heard;
    explicit Listener(std::string* heard) : Heard(heard) {}
    void Hear() { *Heard += "m"; }
    void HearNumber(int number) { *Heard += std::to_string(number); }
    // Makes the owner count as lost while its memory is still valid, unlike destroying it.
    void Leave() { MarkLeaving(); }
};

struct CallbackTest : testing::Test {
    std::string Heard;
    Listener Owner{&Heard};
    // The function keeps the pointer, not a copy of the text, so pass literals or text that
    // outlives the callback.
    std::function<void()> Hears(const char* what) {
        return [this, what] { Heard += what; };
    }
};

} // namespace

TEST_F(CallbackTest, AssigningReplacesAndAppendingAddsInOrder) {
    Callback<int> callback;
    // Calling an empty callback is allowed and does nothing.
    callback(1);
    callback.Set(&Owner, Hears("a"));
    callback.Append(&Owner, [this](int number) { Heard += std::to_string(number); });
    callback.Append(&Owner, &Listener::HearNumber);
    // The 7 goes to "a", which takes no number, then to the lambda and to the method: "a77".
    callback(7);
    callback.Set(&Owner, Hears("b"));
    callback(8);
    callback = nullptr;
    callback(9);
    EXPECT_EQ(Heard, "a77b");
    EXPECT_FALSE(callback);
}

TEST_F(CallbackTest, SkipsAndFreesHandlersOfLostOwners) {
    auto captured = std::make_shared<int>();
    Callback<> callback;
    {
        Listener soonGone(&Heard), leaving(&Heard);
        callback.Append(&soonGone, [captured] { ++*captured; });
        callback.Append(&leaving, [captured] { ++*captured; });
        callback.Append(Process, Hears("p"));
        leaving.Leave();
        callback();
        // There were three references, the local one and one in each lambda; the leaving owner's
        // lambda is gone, so 2 remain.
        EXPECT_EQ(captured.use_count(), 2) << "the one of the leaving owner is freed by the call";
    }
    // Now soonGone is destroyed as well. This call skips its lambda and frees it, which leaves the
    // local reference alone.
    callback();
    EXPECT_EQ(Heard, "pp");
    EXPECT_EQ(*captured, 1) << "heard only while its owner lived";
    EXPECT_EQ(captured.use_count(), 1);
}

TEST_F(CallbackTest, HandlersMayChangeTheCallbackAndDestroyItWhileItRuns) {
    auto callback = std::make_unique<Callback<>>();
    callback->Append(&Owner, [&] {
        Heard += "1";
        // Both changes count from the next call on: "new" stays silent now, and the removed Hear
        // still writes its "m".
        callback->Append(&Owner, Hears("new"));
        callback->Remove(&Owner, &Listener::Hear);
    });
    callback->Append(&Owner, &Listener::Hear);
    (*callback)();
    EXPECT_EQ(Heard, "1m") << "a call goes over the handlers that it began with";
    Heard.clear();
    // The callback object is gone when this handler returns, yet the running call must still reach
    // "last", so the handlers have to outlive it.
    callback->Set(&Owner, [&] { callback.reset(); });
    callback->Append(&Owner, Hears("last"));
    (*callback)();
    EXPECT_EQ(Heard, "last");
}

TEST_F(CallbackTest, DestroyingAnOwnerDuringTheCallSilencesItsLaterHandlers) {
    auto second = std::make_unique<Listener>(&Heard);
    Callback<> callback;
    // A removed handler still runs in the current call, but one whose owner has died must not,
    // since it could touch freed memory.
    callback.Append(&Owner, [&] { second.reset(); });
    callback.Append(second.get(), Hears("freed"));
    callback.Append(&Owner, Hears("next"));
    callback();
    EXPECT_EQ(Heard, "next");
}

TEST_F(CallbackTest, AppendOnceHearsOneCallAlsoWhenThatCallsAgain) {
    Callback<> callback;
    callback.AppendOnce(&Owner, [&] {
        Heard += "o";
        // The handler has to be taken out before it runs; otherwise this inner call would run it
        // again without end.
        callback();
    });
    callback();
    callback();
    EXPECT_EQ(Heard, "o");
}

TEST_F(CallbackTest, FindsMethodsByTheirObject) {
    Listener other(&Heard);
    Callback<> callback;
    callback.Append(&Owner, &Listener::Hear);
    EXPECT_TRUE(callback.Contains(&Owner, &Listener::Hear));
    EXPECT_FALSE(callback.Contains(&other, &Listener::Hear));
    EXPECT_FALSE(callback.Contains(&Owner, &Listener::Leave));
    EXPECT_FALSE(callback.Remove(&other, &Listener::Hear));
    EXPECT_TRUE(callback.Remove(&Owner, &Listener::Hear));
    EXPECT_FALSE(callback);
}

TEST_F(CallbackTest, CopiesAreIndependent) {
    Callback<> original(&Owner, Hears("a"));
    Callback<> copy = original;
    copy.Append(&Owner, Hears("b"));
    // Appending a callback to itself doubles what it held at that moment: a b becomes a b a b.
    copy.Append(copy);
    original();
    EXPECT_EQ(Heard, "a");
    copy();
    EXPECT_EQ(Heard, "aabab");
}

TEST_F(CallbackTest, AFailingHandlerIsLoggedWithItsOwnerAndTheNextOneRuns) {
    Log::Capture log;
    Callback<Text> callback(&Owner, [](const Text&) { ThrowKey("lamp"); });
    callback.Append(&Owner, Hears("next"));
    callback("x");
    EXPECT_EQ(Heard, "next");
    EXPECT_EQ(log.Count(Log::Level::Error, "Listener"), 1);
    EXPECT_EQ(log.Count(Log::Level::Error, "lamp"), 1);
}

TEST_F(CallbackTest, AHandleEndsItsHandler) {
    Callback<> callback;
    const Subscription second = callback.Append(&Owner, Hears("a"));
    callback.Append(&Owner, Hears("b"));
    callback();
    second.Dispose();
    callback();
    EXPECT_EQ(Heard, "abb");
}

TEST_F(CallbackTest, AnEventIsAStreamAsLongAsItsHolderLives) {
    struct Button : Object {
        UiEvent<int> OnClick;
    };
    auto button = std::make_unique<Button>();
    const auto clicks = EventStream(button.get(), button->OnClick);
    const Subscription all = clicks.Subscribe(&Owner, [this](int number) { Heard += std::to_string(number); });
    // Dropping the returned handle doesn't end the subscription. First ends it after one value,
    // hence a single "f".
    clicks.First().Subscribe(&Owner, Hears("f"));
    button->OnClick(1);
    button->OnClick(2);
    all.Dispose();
    button->OnClick(3);
    EXPECT_EQ(Heard, "1f2");
    button.reset();
    // The button is gone, so the subscriber hears only the ending, at once, and "x" is not
    // written.
    clicks.Subscribe(&Owner, Hears("x"), [this](std::exception_ptr) { Heard += "."; });
    EXPECT_EQ(Heard, "1f2.");
}
