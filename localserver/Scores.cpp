#include "Scores.h"

DESCRIBE(Score, FIELD(Points), FIELD(At));

namespace {

Text KindOf(const Text& contest) { return "ranking " + contest; }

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
    call.Data.PutText(call.Player, "puzzle", session, ranking);
    return session;
}
void Scores::CloseSession(Call& call, const Text& session, const Text& ranking, const Text& contest, int32_t points) {
    if (call.Data.GetText(call.Player, "finished-puzzle", session) == ranking) return;
    if (call.Data.GetText(call.Player, "puzzle", session) != ranking) throw Refusal{400};
    call.Data.Remove(call.Player, "puzzle", session);
    call.Data.PutText(call.Player, "finished-puzzle", session, ranking);
    Add(call, contest, points);
}
