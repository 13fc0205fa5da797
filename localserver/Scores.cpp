/*
 * Keeps the points of each contest and the sessions in which they are won. Scores lie under the
 * empty owner with one kind per contest, so that a contest can be listed across players, while
 * sessions lie under their player. CloseSession moves a session from "puzzle" to
 * "finished-puzzle", where DoubleUp looks for it, so a session must be opened, closed and doubled
 * in this order.
 */
#include "Scores.h"

DESCRIBE(Score, FIELD(Points), FIELD(At));

namespace {

// Store::RemovePlayer spares the kinds that begin with "ranking ", so a change of this prefix must
// be made there too.
Text KindOf(const Text& contest) { return "ranking " + contest; }

// Stores a session under its ranking. Keeps the latest hundred only, since many stages are never finished.
void Note(Call& call, const char* kind, const Text& session, const Text& ranking) {
    constexpr int Most = 100;
    call.Data.PutText(call.Player, kind, session, ranking);
    const List<Store::Entry> all = call.Data.AllTexts(call.Player, kind);
    // The oldest entries come first, so of 101 entries the one at 0 goes.
    for (int i = 0; i < all.Count() - Most; ++i) call.Data.Remove(call.Player, kind, all[i].Name);
}

} // namespace

Score Scores::Of(const Store& data, const Text& contest, const Text& player) {
    return data.Get<Score>("", KindOf(contest), player);
}
List<std::pair<Text, Score>> Scores::All(const Store& data, const Text& contest) {
    return data.All<Score>("", KindOf(contest));
}
void Scores::Add(Call& call, const Text& contest, int32_t points) {
    Score score = Of(call.Data, contest, call.Player);
    score.Points += points;
    score.At = static_cast<int32_t>(call.Now);
    call.Data.Put("", KindOf(contest), call.Player, score);
}
void Scores::Forget(Store& data, const Text& contest, const Text& player) { data.Remove("", KindOf(contest), player); }

Text Scores::OpenSession(Call& call, const Text& ranking) {
    const Text session = RandomCode(4);
    Note(call, "puzzle", session, ranking);
    return session;
}
void Scores::CloseSession(Call& call, const Text& session, const Text& ranking, const Text& contest, int32_t points) {
    // This check comes first: a closed session is gone from "puzzle", so a repeated request would
    // otherwise be refused below.
    if (call.Data.GetText(call.Player, "finished-puzzle", session) == ranking) return;
    if (call.Data.GetText(call.Player, "puzzle", session) != ranking) throw Refusal{400};
    call.Data.Remove(call.Player, "puzzle", session);
    Note(call, "finished-puzzle", session, ranking);
    Add(call, contest, points);
}
void Scores::DoubleUp(Call& call, const Text& session, const Text& ranking, int32_t points) {
    if (call.Data.GetText(call.Player, "doubled-puzzle", session) == ranking) return;
    if (call.Data.GetText(call.Player, "finished-puzzle", session) != ranking) throw Refusal{400};
    // The session also stays in "finished-puzzle", so only this mark stops a second doubling.
    Note(call, "doubled-puzzle", session, ranking);
    Add(call, ranking, points);
}
