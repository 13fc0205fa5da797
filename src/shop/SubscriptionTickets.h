#pragma once

#include <cstdint>

// The tickets that the subscription brings with each month that is paid for.
namespace SubscriptionTickets {

int32_t GiveDue(); // all that the player has not had yet; tells how many

} // namespace SubscriptionTickets
