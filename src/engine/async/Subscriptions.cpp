/*
 * Collects handles of subscriptions to dispose them together.
 */
#include "engine/async/Subscriptions.h"

namespace engine {

void Subscriptions::Add(Subscription subscription) {
    // Drops ended handles only when the vector would have to grow.
    if (m_All.size() == m_All.capacity()) std::erase_if(m_All, [](const Subscription& one) { return !one.IsActive(); });
    m_All.push_back(std::move(subscription));
}

void Subscriptions::Clear() {
    for (Subscription& subscription : std::exchange(m_All, {})) subscription.Dispose();
}

} // namespace engine
