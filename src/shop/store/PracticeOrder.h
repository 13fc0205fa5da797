#pragma once

#include "core/Prelude.h"

// What the practice store and the game server, which signs its receipts, say to each other.
namespace PracticeOrder {

// A new order of this product, or the present state of an old one. Money that comes later makes it "deferred" until the
// store asks again.
struct Wish {
    Text ProductId;
    Text OrderId; // empty for a new one
    bool IsLater = false;
    bool Ends = false; // no further month of a subscription
    DESCRIBED(Wish);
};
struct Receipt {
    Text Purchase; // as JSON, like that of a real store
    Text Signature;
    DESCRIBED(Receipt);
};

} // namespace PracticeOrder
