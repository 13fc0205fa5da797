#pragma once

#include "engine/async/Strand.h"

namespace engine {

namespace detail {

// Captures live in the lambda, which is gone when the coroutine goes on behind its first wait.
template <class F>
concept CapturingLambda = std::is_class_v<F> && !std::is_empty_v<F> && !std::is_default_constructible_v<F> &&
                          !std::is_copy_assignable_v<F> && requires {
    &F::operator();
};

// The object whose method a coroutine is, or none, by its first parameter.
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
    Ref<Object> m_Self; // whose method it is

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

// Steps of a game action that waits between them, and the handle to it:
//     Routine Door::Swing() { m_Hinge->Turn(90); co_await Seconds(0.5f); m_Sound->Play(); }
//     m_Swing = StartRoutine(Swing());
// Calling it only makes it; parameters are kept by value. Started on a component it runs up to its first wait at once,
// then on every frame in which its wait is over, until its object is deactivated or destroyed.
// Awaited inside another routine it becomes a part of that one. The handle stays set after the end: ask IsRunning().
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
    // No further step, nor of what it awaits inside. Started again it goes on behind the wait that was cut off.
    void Stop() const;
    // Runs to the next wait whatever the present one says; false when it has ended.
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
