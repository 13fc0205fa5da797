#pragma once

#include "engine/async/Strand.h"

namespace engine {

namespace detail {

// Refuses lambdas with captures as coroutines: the captures are gone after the first wait, together with the lambda.
template <class F>
concept CapturingLambda = std::is_class_v<F> && !std::is_empty_v<F> && !std::is_default_constructible_v<F> &&
                          !std::is_copy_assignable_v<F> && requires {
    &F::operator();
};

// Returns the object whose method the coroutine is, judging by its first parameter, or null.
template <class First>
Ref<Object> SelfOf(First& first) {
    using Value = std::remove_cvref_t<First>;
    static_assert(!CapturingLambda<Value>,
                  "a coroutine's lambda must take parameters in place of captures: "
                  "[](Ref<Door> door) -> Routine { ... }(this)");
    if constexpr (std::is_base_of_v<Object, Value>) return const_cast<Value*>(&first);
    else return {};
}

struct StrandPromise {
    Strand* m_Strand = nullptr;
    Ref<Object> m_Self; // the object whose method this coroutine is

    StrandPromise() = default;
    template <class First, class... Others>
    explicit StrandPromise(First& first, Others&...) : m_Self(SelfOf(first)) {}

    Strand& GetStrand() const { return *m_Strand; }
    std::suspend_always initial_suspend() const noexcept { return {}; }
    std::suspend_always final_suspend() const noexcept { return {}; }
    void unhandled_exception() const { m_Strand->SetError(std::current_exception()); }
};

template <class T>
struct StrandAwaiter {
    StrandHold<T> Awaited;

    bool await_ready() const { return Awaited->GetStatus() == Strand::Status::Ended; }
    template <class Promise>
    void await_suspend(std::coroutine_handle<Promise> coroutine,
                       std::source_location place = std::source_location::current()) {
        Awaited->AwaitedBy(coroutine.promise().GetStrand(), place);
    }
};

} // namespace detail

// A coroutine on a component that runs over several frames, and the handle to it:
//     Routine Door::Swing() { m_Hinge->Turn(90); co_await Seconds(0.5f); m_Sound->Play(); }
//     m_Swing = StartRoutine(Swing());
// The call only creates it, and copies its parameters. StartRoutine runs it up to its first wait; then it continues in
// each frame in which its wait is over, until its object is deactivated or destroyed. If another routine awaits it, it
// becomes a part of that one. The handle isn't reset at the end: ask IsRunning().
class Routine {
public:
    struct promise_type : detail::StrandPromise {
        using StrandPromise::StrandPromise;
        Routine get_return_object();
        void return_void() const {}
    };

    Routine() = default;
    explicit operator bool() const { return static_cast<bool>(m_Strand); }

    bool HasStarted() const { return m_Strand && m_Strand->GetStatus() != Strand::Status::Made; }
    bool IsRunning() const { return m_Strand && m_Strand->GetStatus() == Strand::Status::Running; }
    // Stops the routine. If it is started again, it continues after the wait at which it was stopped. A part of another
    // routine ends for good, and the other one continues.
    void Stop() const;
    // Runs to the next wait, even if the current wait isn't over. Returns false when the routine has ended.
    bool Step() const;

    struct Awaiter : detail::StrandAwaiter<Strand> {
        void await_resume() const { Awaited->TakeError(); }
    };
    Awaiter operator co_await() const;

private:
    friend class Component;
    explicit Routine(Strand* strand) : m_Strand(strand) {}
    StrandHold<> m_Strand;
};

} // namespace engine
