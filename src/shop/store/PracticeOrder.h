#pragma once

#include "core/Prelude.h"

// The messages between the practice store and the game server, which signs its receipts.
namespace PracticeOrder {

// Requests a new order of this product, or the current state of an old one. With IsLater the order is "deferred" until
// the store asks again.
struct Wish {
    Text ProductId;
    Text OrderId; // empty for a new one
    bool IsLater = false;
    bool Ends = false; // cancels a subscription
    DESCRIBED(Wish);
};
struct Receipt {
    Text Purchase; // JSON, as in a real store
    Text Signature;
    DESCRIBED(Receipt);
};

} // namespace PracticeOrder
