#pragma once

#include "Call.h"

// The made-up players of this server, so that nobody plays alone. They have profiles and islands like real players, and
// are stored beside them. data/players.json describes them.
namespace Neighbours {

void MoveIn(Store& data, int64_t now);
List<Text> All(const Store& data);
bool IsMaster(const Text& id); // true if they have won all stages and now play the master stages
// Lets the neighbours react to the player: they accept friend requests after a minute, return presents, send a friend
// one every other day, and send friend requests themselves.
void Act(Store& data, const Text& player, int64_t now);
inline constexpr int64_t RoundSeconds = 1800; // how often their points grow
// Returns the points of a made-up player this many seconds after a contest began. Works for rivals without a profile,
// too.
int32_t PointsAfter(const Text& id, int64_t seconds);

} // namespace Neighbours
