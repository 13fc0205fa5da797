#pragma once

#include "shop/store/PaymentStore.h"

// The content of a store's receipt for an open purchase. The receipt is JSON, whose "Payload" is again JSON, with the
// purchase ("json") and its signature.
struct StoreReceipt {
    explicit StoreReceipt(const PaymentStore::Product& product); // throws if it can't be read

    Text OrderId;
    PaymentStore::PurchaseState State{};
    int64_t Time = 0; // Unix seconds
    Text Purchase;    // the signed text
    Text Signature;
};
