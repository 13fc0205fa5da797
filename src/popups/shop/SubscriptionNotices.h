#pragma once

#include "engine/async/Task.h"

// What the player hears about the subscription beside its terms. Each is true when he wants to have a look at it.
namespace SubscriptionNotices {

Task<bool> TellTicketsShort(); // it brings tickets
Task<bool> TellExpired();      // it has ended
Task<bool> TellUpdateFailed(); // the store waits for a payment

// He has been told that it has ended. Some sales are for those who had it.
void NoteExpired();

} // namespace SubscriptionNotices
