#pragma once

#include "Call.h"
#include "shop/store/PracticeOrder.h"

// Verifies what players pay. Purchases are made in the practice store, which gets signed receipts from here; nobody
// else can create one.
namespace Payments {

using PracticeOrder::Receipt, PracticeOrder::Wish;

Receipt Sell(Store& data, const Wish& wish, int64_t now);

// Refunds an order, which ends a subscription.
void Refund(Store& data, const Text& orderId, int64_t now);
void EndSubscription(Store& data, const Text& orderId, int64_t now);

} // namespace Payments
