#pragma once

#include "engine/async/Subscription.h"
#include "engine/async/Task.h"
#include "shop/sales/SaleItem.h"

// The moment after something was bought: a list of all that the player has got, from which jewels fly to where they are
// counted.
class MarketThanks {
public:
    static Task<> HandOver(Shared<SaleItem> sale);

    // While it exists, the counters leave out the jewels that the player gets in the shop.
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
