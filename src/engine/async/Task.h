#pragma once

#include "engine/async/Routine.h"

#include <optional>

namespace engine {

namespace detail {

template <class T>
struct TaskStrand final : Strand {
    using Strand::Strand;
    bool LacksResult() const override { return !Result; }
    std::optional<T> Result;
};
template <>
struct TaskStrand<void> final : Strand {
    using Strand::Strand;
};

template <class T>
struct TaskPromise : StrandPromise {
    using StrandPromise::StrandPromise;
    template <class U>
    void return_value(U&& value) const {
        static_cast<TaskStrand<T>*>(m_Strand)->Result.emplace(std::forward<U>(value));
    }
};
template <>
struct TaskPromise<void> : StrandPromise {
    using StrandPromise::StrandPromise;
    void return_void() const {}
};

void RunTask(Strand& strand, Ref<Object> owner, CancelToken token);

} // namespace detail

// An asynchronous computation with a result. It belongs to an owner and ends with it, but not on deactivation:
//     Task<int> Shop::Buy(int id) { co_await Until([=] { return IsReady(); }); co_return Price(id); }
//     StartTask(this, Buy(3));                 // on its own
//     int price = co_await Buy(3);       // as a part of another task or routine
// If its owner is destroyed or its token cancelled, it ends without an error, and so do the tasks that await it.
template <class T = void>
class [[nodiscard]] Task {
public:
    struct promise_type : detail::TaskPromise<T> {
        using detail::TaskPromise<T>::TaskPromise;
        Task get_return_object() {
            auto* strand =
                new detail::TaskStrand<T>(std::coroutine_handle<promise_type>::from_promise(*this), this->m_Self);
            this->m_Strand = strand;
            return Task(strand);
        }
    };

    Task() = default;
    explicit operator bool() const { return static_cast<bool>(m_Strand); }
    bool IsRunning() const { return m_Strand && m_Strand->GetStatus() == Strand::Status::Running; }
    bool WasCancelled() const { return m_Strand && m_Strand->GetStatus() == Strand::Status::Cancelled; }
    // Returns the result, or null if the task hasn't ended regularly.
    const auto* Result() const requires(!std::is_void_v<T>) {
        return m_Strand && m_Strand->Result ? &*m_Strand->Result : nullptr;
    }

    auto operator co_await() const {
        struct Awaiter : detail::StrandAwaiter<detail::TaskStrand<T>> {
            T await_resume() const {
                this->Awaited->TakeError();
                if constexpr (!std::is_void_v<T>) {
                    if constexpr (std::is_copy_constructible_v<T>) return *this->Awaited->Result;
                    else return std::move(*this->Awaited->Result);
                }
            }
        };
        return Awaiter{{m_Strand}};
    }

    // Sets the owner, and runs the task up to its first wait.
    Task StartedBy(Ref<Object> owner, CancelToken token) const {
        detail::RunTask(*m_Strand.Get(), owner, std::move(token));
        return *this;
    }

private:
    explicit Task(detail::TaskStrand<T>* strand) : m_Strand(strand) {}
    StrandHold<detail::TaskStrand<T>> m_Strand;
};

// The return type of StartTask, which may be ignored, unlike a Task.
template <class T>
struct StartedTask : Task<T> {
    StartedTask(Task<T> task) : Task<T>(std::move(task)) {}
};

// Starts a task, which ends with its owner: a component, another object or a token. Use StartProcessTask for a task
// that must outlive them all.
template <class T>
StartedTask<T> StartTask(Ref<Object> owner, Task<T> task) {
    return task.StartedBy(owner, {});
}
template <class T>
StartedTask<T> StartTask(Ref<Object> owner, CancelToken token, Task<T> task) {
    return task.StartedBy(owner, std::move(token));
}
template <class T>
StartedTask<T> StartTask(CancelToken token, Task<T> task) {
    return task.StartedBy(nullptr, std::move(token));
}
template <class T>
StartedTask<T> StartProcessTask(Task<T> task) {
    return task.StartedBy(nullptr, {});
}

// Waits for several tasks, which run at the same time and belong to the owner.
template <class T>
Task<> All(Ref<Object> owner, List<Task<T>> tasks) {
    for (Task<T>& task : tasks) task = StartTask(owner, task);
    for (const Task<T>& task : tasks) co_await task;
}

} // namespace engine
