#pragma once

#include "Call.h"

// The points of a player in a contest or raid. The functions below also manage the sessions of the stages in which
// points are won.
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
// Adds the points of a finished stage. Each session counts once, even if the request is repeated.
void CloseSession(Call& call, const Text& session, const Text& ranking, const Text& contest, int32_t points);
void DoubleUp(Call& call, const Text& session, const Text& ranking, int32_t points);

} // namespace Scores
