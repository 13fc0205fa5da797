#pragma once

#include "engine/async/HandlerList.h"

#include <exception>

namespace engine {

namespace detail {

// A message of a stream: a value, or its end.
struct Signal {
    const void* Value; // null for the end
    std::exception_ptr Error;
    Handler* Receiver; // the handler that gets the message
};

// Sends a value, or the end if value is null. Nothing may follow the end.
void Send(Handler& receiver, const void* value, std::exception_ptr error = nullptr);

// The origin of a stream. Its receivers are called with a Signal.
class Source : public std::enable_shared_from_this<Source> {
public:
    virtual ~Source() = default;
    virtual Subscription Subscribe(Owner owner, Closure receiver) = 0;
};

using Deliver = void (*)(Closure& next, const void* value);
// Subscribes a handler for values, which deliver() calls, and one for the end. Without the second handler, an error of
// the stream is logged.
Subscription Listen(const std::shared_ptr<Source>& source, const Owner& owner, Deliver deliver, Closure&& next);
Subscription Listen(const std::shared_ptr<Source>& source, const Owner& owner, Deliver deliver, Closure&& next,
                    Closure&& ended);

// Returns a source that passes each signal of another source through step(signal, next).
std::shared_ptr<Source> Pipe(std::shared_ptr<Source> from, Closure step);
std::shared_ptr<Source> FirstOf(std::shared_ptr<Source> from);
std::shared_ptr<Source> Merge(std::vector<std::shared_ptr<Source>> from);
// Returns a source that runs start(receiver) for each new subscriber.
std::shared_ptr<Source> Started(std::function<void(const std::shared_ptr<Handler>&)> start);

// A source that sends what its owner passes to it.
class SubjectCore : public Source {
public:
    Subscription Subscribe(Owner owner, Closure receiver) override;
    void Next(const void* value);
    void End(std::exception_ptr error);
    bool IsEnded() const { return m_Ended; }

private:
    // Called with each value, to store it for later subscribers.
    virtual void Keep(const void*) {}
    virtual void Greet(Handler&) {}

    HandlerList m_Receivers;
    bool m_Ended = false;
    std::exception_ptr m_Error;
};

} // namespace detail
} // namespace engine
