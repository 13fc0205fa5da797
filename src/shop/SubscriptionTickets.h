#pragma once

#include <cstdint>

// The tickets that the player gets for each month of the subscription.
namespace SubscriptionTickets {

int32_t GiveDue(); // gives all tickets that are due, and returns their number

} // namespace SubscriptionTickets
