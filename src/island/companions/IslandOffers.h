#pragma once

#include "core/Prelude.h"

class IslandItemColliderData;
class IslandManager;

// Companions with an offer for the player: an advert that pays jewels, a survey, or a vote. The home knows which offers
// there are, and shows one when the player taps on its companion.
namespace IslandOffers {

void Load(IslandManager& island);            // once it has been built
void LoadVote(IslandManager& island);        // the server's events, and the day's missions, may be known later
void Tap(const IslandItemColliderData& tag); // the tag of a companion, or of the sign over it

} // namespace IslandOffers
