#pragma once

#include "shop/store/PaymentStore.h"

// What the store's receipt tells of an open purchase. The receipt is a JSON text: its "Payload" is one too, with the
// purchase ("json") and the signature under that.
struct StoreReceipt {
    explicit StoreReceipt(const PaymentStore::Product& product); // throws when it can't be read

    Text OrderId;
    PaymentStore::PurchaseState State{};
    int64_t Time = 0; // Unix seconds
    Text Purchase;    // as it is signed
    Text Signature;
};
