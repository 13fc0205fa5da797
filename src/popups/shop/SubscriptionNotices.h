#pragma once

#include "engine/async/Task.h"

// What the player hears about the subscription beside its terms. Each is true when he wants to have a look at it.
namespace SubscriptionNotices {

Task<bool> TellTicketsShort(); // it brings tickets
Task<bool> TellExpired();      // and remembers when he was told
Task<bool> TellUpdateFailed(); // the store waits for a payment

} // namespace SubscriptionNotices
