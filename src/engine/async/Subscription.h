#pragma once

#include <memory>

namespace engine {

class Subscriptions;
namespace detail {
struct Handler;
}

// The handle of one subscription, for ending it early. Dropping the handle ends nothing.
class Subscription {
public:
    Subscription() = default;
    explicit Subscription(const std::shared_ptr<detail::Handler>& handler) : m_Handler(handler) {}

    // The handler hears nothing more, not even what is being handed out now.
    void Dispose() const;
    bool IsActive() const;
    // It ends with all others there.
    const Subscription& AddTo(Subscriptions& bag) const;

private:
    std::weak_ptr<detail::Handler> m_Handler;
};

} // namespace engine
