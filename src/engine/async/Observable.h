#pragma once

#include "engine/async/StreamCore.h"
#include "engine/async/Wait.h"
#include "engine/frame/MainQueue.h"
#include "engine/values/Nullable.h"

namespace engine {

// The value of a stream that only tells when.
struct Nothing {};

template <class T>
class Subscriber;
template <class T>
struct ValueWait;

// A stream of values that come when they come, and one ending, with an error or without.
//     m_OnScroll.Subscribe(this, [this](float position) { … });
//     ticks.Filter([=](int tick) { return tick > 3; }).First().Subscribe(this, [this] { … });
// Handlers are called in the order of subscribing, and end with their owner, with First() or by their handle.
// One that subscribes while a value is handed out gets the next one. It may be absent.
//     const Nullable<int> choice = co_await popup->OnChoice(); // the next value, or none if the stream ends before
template <class T = Nothing>
class Observable {
public:
    using Element = T;

    Observable() = default;
    Observable(std::nullptr_t) {}
    explicit Observable(std::shared_ptr<detail::Source> source) : m_Source(std::move(source)) {}
    // Runs start(Subscriber<T>) anew for each subscriber; it may send at once.
    template <class F>
    static Observable From(F start) {
        auto run = [start](const std::shared_ptr<detail::Handler>& to) { start(Subscriber<T>(to)); };
        return Observable(detail::Started(std::move(run)));
    }

    explicit operator bool() const { return m_Source != nullptr; }

    // A failure of the stream is logged.
    template <class O, class F>
    Subscription Subscribe(O owner, F next) const {
        return detail::Listen(m_Source, owner, &Deliver, detail::Closure::Of<T>(owner, std::move(next)));
    }
    // ended(std::exception_ptr) gets the failure or none.
    template <class O, class F, class E>
    Subscription Subscribe(O owner, F next, E ended) const {
        constexpr bool ignoresFailures = requires { ended(); };
        static_assert(!ignoresFailures, "the ending may be a failure: take the std::exception_ptr");
        return detail::Listen(m_Source, owner, &Deliver, detail::Closure::Of<T>(owner, std::move(next)),
                              detail::Closure::Of<std::exception_ptr>(owner, std::move(ended)));
    }

    template <class F>
    Observable Filter(F test) const {
        return Step<T>([test](const detail::Signal& signal, detail::Closure& next) {
            if (!signal.Value || detail::CallWith(test, *static_cast<const T*>(signal.Value)))
                next.Call<detail::Signal>(signal);
        });
    }
    template <class F>
    auto Map(F map) const {
        using Result = decltype(detail::CallWith(map, std::declval<const T&>()));
        return Step<Result>([map](const detail::Signal& signal, detail::Closure& next) {
            if (!signal.Value) return next.Call<detail::Signal>(signal);
            const Result result = detail::CallWith(map, *static_cast<const T*>(signal.Value));
            next.Call<detail::Signal>(detail::Signal{&result, nullptr, signal.Receiver});
        });
    }
    // One value, then the ending.
    Observable First() const { return Observable(detail::FirstOf(Source())); }
    // The values of both as they come; it ends when both have, or with the first failure.
    Observable Merge(const Observable& other) const { return Observable(detail::Merge({Source(), other.Source()})); }

    // Everything comes at the beginning of the next frame.
    Observable OneFrameLater() const {
        return From([stream = *this](Subscriber<T> to) {
            const auto ended = [to](std::exception_ptr error) {
                PostToMain([to, error] { error ? to.Fail(error) : to.Complete(); });
            };
            const Subscription heard = stream.Subscribe(
                to.GetOwner(), [to](const T& value) { PostToMain([to, value] { to.Next(value); }); }, ended);
            to.WhenOver([heard] { heard.Dispose(); });
        });
    }

    ValueWait<T> operator co_await() const { return ValueWait<T>(First()); }

private:
    static void Deliver(detail::Closure& next, const void* value) { next.Call<T>(*static_cast<const T*>(value)); }
    const std::shared_ptr<detail::Source>& Source() const {
        if (!m_Source) ThrowAbsent("a stream");
        return m_Source;
    }
    template <class Result, class F>
    Observable<Result> Step(F step) const {
        auto closure = detail::Closure::For<detail::Signal, detail::Closure&>(std::move(step));
        return Observable<Result>(detail::Pipe(Source(), std::move(closure)));
    }

protected:
    std::shared_ptr<detail::Source> m_Source;
};

// Where a stream made by Observable::From sends to.
template <class T = Nothing>
class Subscriber {
public:
    explicit Subscriber(std::shared_ptr<detail::Handler> to) : m_To(std::move(to)) {}

    // What it causes may free this handle.
    void Next(T value) const { detail::Send(*std::shared_ptr(m_To), &value); }
    void Next() const requires std::is_same_v<T, Nothing> { Next(Nothing()); }
    void Complete() const { detail::Send(*std::shared_ptr(m_To), nullptr); }
    void Fail(std::exception_ptr error) const { detail::Send(*std::shared_ptr(m_To), nullptr, std::move(error)); }

    // False once the subscription ended in any way.
    bool IsListening() const { return !m_To->IsSilent(); }
    // For stopping the work: called once when the stream has ended, or the subscription was disposed.
    void WhenOver(std::function<void()> stop) const {
        if (IsListening()) m_To->WhenOver = std::move(stop);
        else stop();
    }
    const Owner& GetOwner() const { return m_To->Belongs; }

private:
    std::shared_ptr<detail::Handler> m_To;
};

// The wait of a routine or task for one value. A failure of the stream is thrown there.
template <class T>
struct ValueWait : WaitBase<ValueWait<T>> {
    explicit ValueWait(Observable<T> stream) : m_Stream(std::move(stream)) {
        this->State.Kind = WaitKind::Test;
        this->State.Place = std::source_location::current();
    }
    ~ValueWait() { m_Heard.Dispose(); }

    bool await_ready() {
        this->State.Subject = m_Answer.get();
        this->State.Test = [](void* answer) { return static_cast<Answer*>(answer)->Over; };
        // A stream that is dropped without an ending frees its handlers; that ends the wait too.
        std::shared_ptr<void> held(nullptr, [answer = m_Answer](void*) { answer->Over = true; });
        m_Heard = m_Stream.Subscribe(
            Process, [answer = m_Answer](const T& value) { answer->Value = value; },
            [answer = m_Answer, held = std::move(held)](std::exception_ptr error) {
                answer->Error = error;
                answer->Over = true;
            });
        return m_Answer->Over;
    }
    Nullable<T> await_resume() {
        WaitBase<ValueWait>::await_resume();
        if (m_Answer->Error) std::rethrow_exception(m_Answer->Error);
        return m_Answer->Value;
    }

private:
    struct Answer {
        Nullable<T> Value;
        std::exception_ptr Error;
        bool Over = false;
    };

    Observable<T> m_Stream;
    Subscription m_Heard;
    std::shared_ptr<Answer> m_Answer = std::make_shared<Answer>();
};

} // namespace engine
