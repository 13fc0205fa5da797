#pragma once

#include "engine/async/Subscription.h"
#include "engine/async/Task.h"
#include "shop/sales/SaleItem.h"

// Shows a list of everything that the player has just bought. Jewels fly from there to their counter.
class MarketThanks {
public:
    // For the subscription, this also gives the tickets that are due.
    static Task<> HandOver(Shared<SaleItem> sale);

    // During its lifetime, the counters leave out jewels that the player gets in the shop.
    class HeldBack;
};

class MarketThanks::HeldBack {
public:
    HeldBack();
    ~HeldBack();
    HeldBack(const HeldBack&) = delete;

private:
    inline static int32_t s_Alive = 0;
    Subscription m_Hears;
};
