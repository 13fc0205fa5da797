#pragma once

#include <memory>

namespace engine {

class Subscriptions;
namespace detail {
struct Handler;
}

// The handle of a subscription, with which it can be ended early. Destroying the handle doesn't end it.
class Subscription {
public:
    Subscription() = default;
    explicit Subscription(const std::shared_ptr<detail::Handler>& handler) : m_Handler(handler) {}

    // Ends the subscription. The handler isn't called again, not even for a value that is being sent now.
    void Dispose() const;
    bool IsActive() const;
    // Adds the subscription to a group, with which it ends.
    const Subscription& AddTo(Subscriptions& bag) const;

private:
    std::weak_ptr<detail::Handler> m_Handler;
};

} // namespace engine
