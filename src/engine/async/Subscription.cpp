/*
 * Reaches the handler through a weak reference, so a handle whose handler is gone does nothing and
 * counts as inactive.
 */
#include "engine/async/HandlerList.h"
#include "engine/async/Subscriptions.h"

namespace engine {

void Subscription::Dispose() const {
    if (const auto handler = m_Handler.lock()) handler->Silence();
}

bool Subscription::IsActive() const {
    const auto handler = m_Handler.lock();
    return handler && !handler->IsSilent();
}

const Subscription& Subscription::AddTo(Subscriptions& bag) const {
    bag.Add(*this);
    return *this;
}

} // namespace engine
