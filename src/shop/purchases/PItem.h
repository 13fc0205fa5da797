#pragma once

#include "core/Prelude.h"

// A product of the shop as the store sells it.
struct PItem {
    Text StoreProductID;
    Text childProductID;
    double Cost = 0; // in the currency below
    Text CurrencyCode;
    Text formattedPrice;    // as players see it; empty until the store has answered
    bool storeInfo = false; // the store has answered, and sells it
};
