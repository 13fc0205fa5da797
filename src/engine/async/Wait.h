#pragma once

#include "engine/async/CancelToken.h"

#include <coroutine>
#include <cstdint>
#include <source_location>

namespace engine {

class Strand;

enum class WaitKind : uint8_t { Frame, BeforeUpdates, EndOfFrame, GameTime, RealTime, Test, Strand, Worker };

// Describes what a suspended routine or task waits for. Lives in the coroutine while it waits.
struct WaitState {
    WaitKind Kind = WaitKind::Frame;
    bool AnswersCancel = false; // if cancelled, continue instead of ending the task
    bool WasCancelled = false;
    double Seconds = 0;
    bool (*Test)(void*) = nullptr;
    void* Subject = nullptr;
    CancelToken Token;
    std::source_location Place;

    // Set when the wait begins.
    uint64_t BegunFrame = 0;
    double BegunAt = 0;
    double Due = 0;
};

namespace detail {
void BeginWait(Strand& strand, WaitState& wait);
// Rethrows the error of the condition, if it has thrown one.
void EndWait(Strand& strand);
} // namespace detail

template <class Base>
struct AnsweringWait;

// Common part of all waits: `co_await Seconds(1)` and, with a token,
//     co_await Seconds(1).Unless(token)               the task ends quietly when the token is cancelled
//     const bool cancelled = co_await Seconds(1).OrCancelled(token);
template <class Self>
struct WaitBase {
    WaitState State;
    Strand* Waiting = nullptr;

    Self Unless(CancelToken token) && {
        State.Token = std::move(token);
        return std::move(static_cast<Self&>(*this));
    }
    AnsweringWait<Self> OrCancelled(CancelToken token) &&;

    bool await_ready() const { return false; }
    template <class Promise>
    void await_suspend(std::coroutine_handle<Promise> coroutine,
                       std::source_location place = std::source_location::current()) {
        State.Place = place;
        Waiting = &coroutine.promise().GetStrand();
        detail::BeginWait(*Waiting, State);
    }
    void await_resume() {
        if (Waiting) detail::EndWait(*Waiting);
    }
};

template <class Base>
struct AnsweringWait : Base {
    bool await_ready() { return this->State.Token.IsCancelled() || Base::await_ready(); }
    bool await_resume() {
        Base::await_resume();
        return this->State.WasCancelled || this->State.Token.IsCancelled();
    }
};

template <class Self>
AnsweringWait<Self> WaitBase<Self>::OrCancelled(CancelToken token) && {
    State.Token = std::move(token);
    State.AnswersCancel = true;
    return {std::move(static_cast<Self&>(*this))};
}

struct PlainWait : WaitBase<PlainWait> {
    explicit PlainWait(WaitKind kind, double seconds = 0) {
        State.Kind = kind;
        State.Seconds = seconds;
    }
};

template <class Condition>
struct TestWait : WaitBase<TestWait<Condition>> {
    Condition Holds;
    bool TestNow;

    TestWait(Condition condition, bool testNow) : Holds(std::move(condition)), TestNow(testNow) {
        this->State.Kind = WaitKind::Test;
    }
    bool await_ready() { return TestNow && Holds(); }
    template <class Promise>
    void await_suspend(std::coroutine_handle<Promise> coroutine,
                       std::source_location place = std::source_location::current()) {
        // Only now has the wait reached its final address.
        this->State.Subject = &Holds;
        this->State.Test = [](void* subject) -> bool { return (*static_cast<Condition*>(subject))(); };
        WaitBase<TestWait>::await_suspend(coroutine, place);
    }
};

// Waits for the next frame.
inline PlainWait Frame() { return PlainWait(WaitKind::Frame); }
// Waits for the next frame, and continues before its OnUpdate handlers.
inline PlainWait BeforeUpdates() { return PlainWait(WaitKind::BeforeUpdates); }
// Waits until this frame has been drawn.
inline PlainWait EndOfFrame() { return PlainWait(WaitKind::EndOfFrame); }
// Waits for this much game time, but always at least one frame.
inline PlainWait Seconds(double seconds) { return PlainWait(WaitKind::GameTime, seconds); }
inline PlainWait RealSeconds(double seconds) { return PlainWait(WaitKind::RealTime, seconds); }
// Waits until the condition is true. Tests it at once, and then in each frame.
template <class Condition>
TestWait<Condition> Until(Condition condition) {
    return {std::move(condition), true};
}
// Like Until, but tests for the first time in the next frame.
template <class Condition>
TestWait<Condition> UntilLater(Condition condition) {
    return {std::move(condition), false};
}

// Continues the task on a worker thread, where it may only compute: it must not touch the game's state, and may only
// await OnMain.
inline PlainWait OnWorker() { return PlainWait(WaitKind::Worker); }
inline PlainWait OnMain() { return PlainWait(WaitKind::Frame); }

} // namespace engine
