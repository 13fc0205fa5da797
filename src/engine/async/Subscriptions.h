#pragma once

#include "engine/async/Subscription.h"

#include <vector>

namespace engine {

// A group of subscriptions that end together: with Clear(), or when this object is destroyed.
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
