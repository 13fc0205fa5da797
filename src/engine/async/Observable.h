#pragma once

#include "engine/async/StreamCore.h"
#include "engine/async/Wait.h"
#include "engine/frame/MainQueue.h"
#include "engine/values/Nullable.h"

namespace engine {

// The value type of a stream without values.
struct Nothing {};

template <class T>
class Subscriber;
template <class T>
struct ValueWait;

// A stream of values over time. It ends at most once, with or without an error.
//     m_OnScroll.Subscribe(this, [this](float position) { … });
//     ticks.Filter([=](int tick) { return tick > 3; }).First().Subscribe(this, [this] { … });
// Handlers are called in the order of subscribing, until their owner is destroyed, First() is satisfied or their handle
// is disposed. A handler that subscribes while a value is being sent gets the next value. An Observable may be null.
//     const Nullable<int> choice = co_await popup->OnChoice(); // the next value, or none if the stream ends before
template <class T = Nothing>
class Observable {
public:
    using Element = T;

    Observable() = default;
    Observable(std::nullptr_t) {}
    explicit Observable(std::shared_ptr<detail::Source> source) : m_Source(std::move(source)) {}
    // Calls start(Subscriber<T>) for each new subscriber, which may send at once.
    template <class F>
    static Observable From(F start) {
        auto run = [start](const std::shared_ptr<detail::Handler>& to) { start(Subscriber<T>(to)); };
        return Observable(detail::Started(std::move(run)));
    }

    explicit operator bool() const { return m_Source != nullptr; }

    // If the stream fails, the error is logged.
    template <class O, class F>
    Subscription Subscribe(O owner, F next) const {
        return detail::Listen(m_Source, owner, &Deliver, detail::Closure::Of<T>(owner, std::move(next)));
    }
    // ended(std::exception_ptr) is called at the end, with the error or null.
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
    // Sends one value, and then ends.
    Observable First() const { return Observable(detail::FirstOf(Source())); }
    // Sends the values of both streams. Ends when both have ended, or when one fails.
    Observable Merge(const Observable& other) const { return Observable(detail::Merge({Source(), other.Source()})); }

    // Delays all values to the beginning of the next frame.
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

// Sends values to one subscriber of a stream made by Observable::From.
template <class T = Nothing>
class Subscriber {
public:
    explicit Subscriber(std::shared_ptr<detail::Handler> to) : m_To(std::move(to)) {}

    // The handler may destroy this object, so it works on a copy of the pointer.
    void Next(T value) const { detail::Send(*std::shared_ptr(m_To), &value); }
    void Next() const requires std::is_same_v<T, Nothing> { Next(Nothing()); }
    void Complete() const { detail::Send(*std::shared_ptr(m_To), nullptr); }
    void Fail(std::exception_ptr error) const { detail::Send(*std::shared_ptr(m_To), nullptr, std::move(error)); }

    // False once the subscription has ended for any reason.
    bool IsListening() const { return !m_To->IsSilent(); }
    // Calls stop() once, when the stream has ended or the subscription was disposed, so that its work can be cancelled.
    void WhenOver(std::function<void()> stop) const {
        if (IsListening()) m_To->WhenOver = std::move(stop);
        else stop();
    }
    const Owner& GetOwner() const { return m_To->Belongs; }

private:
    std::shared_ptr<detail::Handler> m_To;
};

// Lets a routine or task await one value. If the stream fails, the error is thrown there.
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
        // If the stream is dropped without an end, its handlers are destroyed; that ends this wait, too.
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
