#pragma once

#include "engine/async/Task.h"

// Notices about the subscription. Each returns true if the player wants to have a look at it.
namespace SubscriptionNotices {

Task<bool> TellTicketsShort(); // says that the subscription brings tickets
Task<bool> TellExpired();      // says that the subscription has ended, and calls NoteExpired
Task<bool> TellUpdateFailed(); // says that the payment store is waiting for a payment

// Notes that the player knows that their subscription has ended; the caller saves it. Some sales are only for former
// subscribers.
void NoteExpired();

} // namespace SubscriptionNotices
