#pragma once

#include "engine/async/Subscription.h"

#include <vector>

namespace engine {

// Subscriptions that end together: with Clear(), or with this object.
//     home->OnUpdate().Subscribe(this, [this] { Watch(); }).AddTo(m_StateSubscriptions);
class Subscriptions {
public:
    Subscriptions() = default;
    ~Subscriptions() { Clear(); }
    Subscriptions(const Subscriptions&) = delete;
    Subscriptions& operator=(const Subscriptions&) = delete;

    void Add(Subscription subscription);
    void Clear();

private:
    std::vector<Subscription> m_All;
};

} // namespace engine
