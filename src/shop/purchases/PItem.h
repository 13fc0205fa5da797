#pragma once

#include "core/Prelude.h"

// A product with the store's data, such as its price.
struct PItem {
    Text StoreProductID;
    Text childProductID;
    double Cost = 0; // in CurrencyCode
    Text CurrencyCode;
    Text formattedPrice;    // with the currency; empty until the store has answered
    bool storeInfo = false; // true if the store has answered and sells it
};
