#pragma once

#include "engine/async/HandlerList.h"

#include <exception>

namespace engine {

namespace detail {

// What a stream hands out: a value, or its one ending.
struct Signal {
    const void* Value; // none for the ending
    std::exception_ptr Error;
    Handler* Receiver; // who hears it
};

// Nothing follows an ending.
void Send(Handler& receiver, const void* value, std::exception_ptr error = nullptr);

// Where a stream comes from. Receivers take a Signal.
class Source : public std::enable_shared_from_this<Source> {
public:
    virtual ~Source() = default;
    virtual Subscription Subscribe(Owner owner, Closure receiver) = 0;
};

// Subscribes a handler for values, which deliver() knows how to call, and one for the ending. Without the second one a
// failure is logged.
using Deliver = void (*)(Closure& next, const void* value);
Subscription Listen(const std::shared_ptr<Source>& source, const Owner& owner, Deliver deliver, Closure&& next);
Subscription Listen(const std::shared_ptr<Source>& source, const Owner& owner, Deliver deliver, Closure&& next,
                    Closure&& ended);

// What goes through step(signal, next) on its way from another source.
std::shared_ptr<Source> Pipe(std::shared_ptr<Source> from, Closure step);
std::shared_ptr<Source> FirstOf(std::shared_ptr<Source> from);
std::shared_ptr<Source> Merge(std::vector<std::shared_ptr<Source>> from);
// Runs start(receiver) for each subscriber.
std::shared_ptr<Source> Started(std::function<void(const std::shared_ptr<Handler>&)> start);

// Hands out what its own side sends.
class SubjectCore : public Source {
public:
    Subscription Subscribe(Owner owner, Closure receiver) override;
    void Next(const void* value);
    void End(std::exception_ptr error);
    bool IsEnded() const { return m_Ended; }

private:
    // Remembers a value, and sends a late subscriber what it missed.
    virtual void Keep(const void*) {}
    virtual void Greet(Handler&) {}

    HandlerList m_Receivers;
    bool m_Ended = false;
    std::exception_ptr m_Error;
};

} // namespace detail
} // namespace engine
