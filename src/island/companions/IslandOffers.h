#pragma once

#include "core/Prelude.h"

class IslandItemColliderData;
class IslandManager;

// Companions who come with something for the player: an advert that pays jewels, questions, or a vote. The home knows
// when there is any of it, and shows it to whoever taps on them.
namespace IslandOffers {

void Load(IslandManager& island);            // once it has been built
void LoadVote(IslandManager& island);        // the server's events, and the day's missions, may be known later
void Tap(const IslandItemColliderData& tag); // of a companion, or of the sign over it

} // namespace IslandOffers
