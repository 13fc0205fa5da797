#pragma once

#include "Call.h"

// The made-up players of this machine, so that nobody plays alone. They have profiles and islands like everybody, and
// stand in the store beside the others. data/players.json describes them.
namespace Neighbours {

void MoveIn(Store& data, int64_t now);
List<Text> All(const Store& data);
bool IsMaster(const Text& id); // has won all stages, and plays those for masters
// They accept requests after a minute, answer presents, send a friend one every other day, and ask to be friends.
void Act(Store& data, const Text& player, int64_t now);
inline constexpr int64_t RoundSeconds = 1800; // after which they have won again
// What they, or rivals without a profile, have won so many seconds after a contest began.
int32_t PointsAfter(const Text& id, int64_t seconds);

} // namespace Neighbours
