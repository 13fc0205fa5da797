#pragma once

#include "core/Prelude.h"
#include "engine/async/Callback.h"

// What some companions bring to the island: an advert that pays jewels, questions, or a vote.
namespace HomeOffers {

bool HasOffer(int32_t mewkinId);
// False while the player can't look at it; otherwise the call comes when he has, and tells whether there is more.
bool ShowOffer(int32_t mewkinId, const Callback<bool>& closed);

} // namespace HomeOffers
