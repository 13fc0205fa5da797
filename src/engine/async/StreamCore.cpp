/*
 * Builds streams from sources that call their receivers with a Signal. Subscribing to a derived
 * source subscribes to what it was made from, so signals travel outwards through the wrapped
 * closures until Listen splits them into values and the end. SubjectCore holds its receivers
 * itself and passes on what its owner sends. A handler is silenced before it gets the end, so that
 * nothing follows.
 */
#include "engine/async/StreamCore.h"

namespace engine::detail {

namespace {

class PipeSource : public Source {
public:
    PipeSource(std::shared_ptr<Source> from, Closure step) : m_From(std::move(from)), m_Step(std::move(step)) {}
    Subscription Subscribe(Owner owner, Closure receiver) override {
        // Holding self keeps this source and its step alive as long as the closure. The step is
        // shared by all subscriptions, while next belongs to one.
        auto pass = [self = shared_from_this(), this, next = std::move(receiver)](const Signal& signal) mutable {
            m_Step.Call<Signal, Closure&>(signal, next);
        };
        return m_From->Subscribe(owner, Closure::For<Signal>(std::move(pass)));
    }

private:
    std::shared_ptr<Source> m_From;
    Closure m_Step;
};

class MergedSource : public Source {
public:
    explicit MergedSource(std::vector<std::shared_ptr<Source>> from) : m_From(std::move(from)) {}
    Subscription Subscribe(Owner owner, Closure receiver) override {
        const auto joint = std::make_shared<Handler>(owner, std::move(receiver));
        const auto parts = std::make_shared<std::vector<Subscription>>();
        joint->WhenOver = [parts] {
            for (const Subscription& part : *parts) part.Dispose();
        };
        // The copies of pass share one counter. With three sources, two plain ends are swallowed
        // and the third ends the stream, while a value or an error goes through at once. Counting
        // from the full number keeps a source that ends during Subscribe from ending the stream
        // before the others join.
        auto pass = [joint, open = std::make_shared<size_t>(m_From.size())](const Signal& signal) {
            if (signal.Value || signal.Error || --*open == 0) Send(*joint, signal.Value, signal.Error);
        };
        // A source may send while it is being subscribed. Once that has silenced the joint
        // handler, the remaining sources are skipped.
        for (const auto& source : m_From)
            if (!joint->IsSilent()) parts->push_back(source->Subscribe(owner, Closure::For<Signal>(pass)));
        return Subscription(joint);
    }

private:
    std::vector<std::shared_ptr<Source>> m_From;
};

class StartedSource : public Source {
public:
    explicit StartedSource(std::function<void(const std::shared_ptr<Handler>&)> start) : m_Start(std::move(start)) {}
    Subscription Subscribe(Owner owner, Closure receiver) override {
        const auto handler = std::make_shared<Handler>(owner, std::move(receiver));
        try {
            m_Start(handler);
        } catch (...) {
            // An exception from m_Start reaches the receiver as the end of the stream, unless it
            // is silent already.
            Send(*handler, nullptr, std::current_exception());
        }
        return Subscription(handler);
    }

private:
    std::function<void(const std::shared_ptr<Handler>&)> m_Start;
};

} // namespace

void Send(Handler& receiver, const void* value, std::exception_ptr error) {
    if (receiver.IsSilent()) {
        receiver.Silence();
        return;
    }
    if (!value) receiver.Silenced = true;
    receiver.Run([&](Handler& handler) { handler.Code.Call<Signal>(Signal{value, error, &handler}); });
}

Subscription Listen(const std::shared_ptr<Source>& source, const Owner& owner, Deliver deliver, Closure&& next) {
    // Throws the error out of the handler; a plain end does nothing.
    const auto ended = [](const std::exception_ptr& error) {
        if (error) std::rethrow_exception(error);
    };
    return Listen(source, owner, deliver, std::move(next), Closure::For<std::exception_ptr>(ended));
}

Subscription Listen(const std::shared_ptr<Source>& source, const Owner& owner, Deliver deliver, Closure&& next,
                    Closure&& ended) {
    if (!source) ThrowAbsent("a stream");
    auto receiver = [deliver, next = std::move(next), ended = std::move(ended)](const Signal& signal) mutable {
        if (signal.Value) deliver(next, signal.Value);
        else ended.Call<std::exception_ptr>(signal.Error);
    };
    return source->Subscribe(owner, Closure::For<Signal>(std::move(receiver)));
}

std::shared_ptr<Source> Pipe(std::shared_ptr<Source> from, Closure step) {
    return std::make_shared<PipeSource>(std::move(from), std::move(step));
}

std::shared_ptr<Source> FirstOf(std::shared_ptr<Source> from) {
    const auto step = [](const Signal& signal, Closure& next) {
        // Silenced before the value is sent, since its handler may cause another value.
        signal.Receiver->Silenced = true;
        next.Call<Signal>(signal);
        // Calls next directly, since Send checks for silence first. A value 7 gives 7 and then the
        // end, while an end passes once.
        if (signal.Value) next.Call<Signal>(Signal{nullptr, nullptr, signal.Receiver});
    };
    return Pipe(std::move(from), Closure::For<Signal, Closure&>(step));
}

std::shared_ptr<Source> Merge(std::vector<std::shared_ptr<Source>> from) {
    return std::make_shared<MergedSource>(std::move(from));
}

std::shared_ptr<Source> Started(std::function<void(const std::shared_ptr<Handler>&)> start) {
    return std::make_shared<StartedSource>(std::move(start));
}

Subscription SubjectCore::Subscribe(Owner owner, Closure receiver) {
    const auto handler = std::make_shared<Handler>(owner, std::move(receiver));
    // Greeting may run code that ends this subject or the subscription, so both are checked only
    // afterwards.
    Greet(*handler);
    if (m_Ended) Send(*handler, nullptr, m_Error);
    else if (!handler->IsSilent()) m_Receivers.Add(handler);
    return Subscription(handler);
}

void SubjectCore::Next(const void* value) {
    if (m_Ended) return;
    // Stored before it is sent, so that a subscriber that joins during the calls can be greeted
    // with it.
    Keep(value);
    m_Receivers.Call([&](Handler& handler) { handler.Code.Call<Signal>(Signal{value, nullptr, &handler}); });
}

void SubjectCore::End(std::exception_ptr error) {
    if (m_Ended) return;
    // Set before the calls, so that Next or End called by a receiver returns at once.
    m_Ended = true;
    m_Error = error;
    const HandlerList receivers = std::exchange(m_Receivers, {});
    receivers.Call([&](Handler& handler) {
        handler.Silenced = true;
        handler.Code.Call<Signal>(Signal{nullptr, error, &handler});
    });
}

} // namespace engine::detail
