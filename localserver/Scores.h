#pragma once

#include "Call.h"

// The points of all players in a contest or raid, and the sessions of the stages in which they are won.
struct Score {
    int32_t Points = 0, At = 0;
    DESCRIBED(Score);
};

namespace Scores {

Score Of(const Store& data, const Text& contest, const Text& player);
List<std::pair<Text, Score>> All(const Store& data, const Text& contest);
void Add(Call& call, const Text& contest, int32_t points);
void Forget(Store& data, const Text& contest, const Text& player);

Text OpenSession(Call& call, const Text& ranking);
// Points count once, however often they arrive, also those that the player buys with a win.
void CloseSession(Call& call, const Text& session, const Text& ranking, const Text& contest, int32_t points);
void DoubleUp(Call& call, const Text& session, const Text& ranking, int32_t points);

} // namespace Scores
