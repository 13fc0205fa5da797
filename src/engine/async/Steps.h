#pragma once

#include "engine/async/Routine.h"

#include <optional>

namespace engine {

// A generator, which computes its next value on demand:
//     Steps<bool> Area::Change() { Hide(); while (!IsHidden()) co_yield false; Show(); co_yield true; }
//     Steps<bool> change = Change();
//     while (change.Next() && !change.Value()) co_await Frame();
// Nothing runs before the first Next(). If it is a method of an object, it ends with that object.
template <class T>
class Steps {
public:
    struct promise_type {
        std::optional<T> Value;
        std::exception_ptr Error;
        Ref<Object> Self;

        promise_type() = default;
        template <class First, class... Others>
        explicit promise_type(First& first, Others&...) : Self(detail::SelfOf(first)) {}

        Steps get_return_object() { return Steps(std::coroutine_handle<promise_type>::from_promise(*this)); }
        std::suspend_always initial_suspend() const noexcept { return {}; }
        std::suspend_always final_suspend() const noexcept { return {}; }
        std::suspend_always yield_value(T value) {
            Value.emplace(std::move(value));
            return {};
        }
        void return_void() const {}
        void unhandled_exception() { Error = std::current_exception(); }
        // A generator can't wait; its caller decides when it continues.
        void await_transform(auto&&) = delete;
    };

    Steps() = default;
    Steps(Steps&& other) noexcept : m_Frame(std::exchange(other.m_Frame, nullptr)) {}
    Steps& operator=(Steps&& other) noexcept {
        std::swap(m_Frame, other.m_Frame);
        return *this;
    }
    ~Steps() {
        if (m_Frame) m_Frame.destroy();
    }

    // Runs to the next value. Returns false at the end. Rethrows an error of the generator, which ends it.
    bool Next() {
        if (!m_Frame || m_Frame.done()) return false;
        promise_type& promise = m_Frame.promise();
        if (promise.Self.Id() != 0 && !promise.Self) return false;
        m_Frame.resume();
        if (promise.Error) std::rethrow_exception(std::exchange(promise.Error, nullptr));
        return !m_Frame.done();
    }
    // The value found by the last Next().
    const T& Value() const {
        if (!m_Frame || !m_Frame.promise().Value) ThrowAbsent("the value of a sequence that has not begun");
        return *m_Frame.promise().Value;
    }

private:
    explicit Steps(std::coroutine_handle<promise_type> frame) : m_Frame(frame) {}

    std::coroutine_handle<promise_type> m_Frame;
};

} // namespace engine
