#pragma once

#include "core/Prelude.h"
#include "engine/async/Callback.h"

// Offers of some companions on the island: an advert that pays jewels, a questionnaire or a vote.
namespace HomeOffers {

bool HasOffer(int32_t mewkinId);
// Shows the companion's offer. Returns false if the player can't look at it now. Otherwise "closed" is called
// afterwards, with true if the companion shall leave.
bool ShowOffer(int32_t mewkinId, const Callback<bool>& closed);

} // namespace HomeOffers
