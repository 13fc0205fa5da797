#pragma once

#include "Call.h"
#include "shop/store/PracticeOrder.h"

// What players pay, and what the server says of it. Purchases are made in the practice store, which asks for a signed
// receipt; nobody else can make one.
namespace Payments {

using PracticeOrder::Receipt, PracticeOrder::Wish;

Receipt Sell(Store& data, const Wish& wish, int64_t now);

// The player gets the money back, or pays for no further month.
void Refund(Store& data, const Text& orderId, int64_t now);
void EndSubscription(Store& data, const Text& orderId, int64_t now);

} // namespace Payments
