#pragma once

#include "Call.h"

// What players pay, and what the server says of it. Purchases are made in the practice store, which asks for a signed
// receipt; nobody else can make one.
namespace Payments {

struct Receipt {
    Text Purchase; // as JSON, like that of a real store
    Text Signature;
    DESCRIBED(Receipt);
};

// A new order of this product, or the present state of an old one. Money that comes later makes it "deferred" until the
// store asks again.
struct Wish {
    Text ProductId;
    Text OrderId; // empty for a new one
    bool IsLater = false;
    DESCRIBED(Wish);
};
Receipt Sell(Store& data, const Wish& wish, int64_t now);

// The player gets the money back, or pays for no further month.
void Refund(Store& data, const Text& orderId, int64_t now);
void EndSubscription(Store& data, const Text& orderId, int64_t now);

} // namespace Payments
