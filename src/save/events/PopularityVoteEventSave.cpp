/*
 * Counts the player's votes for each candidate in a list that is stored, with a dictionary by id
 * beside it for lookups. Unlike other events, it is open and playable by its times alone, without
 * having been started.
 */
#include "save/events/PopularityVoteEventSave.h"

#include "save/MakeMissing.h"

namespace Data::User {

DESCRIBE(PopularityVoteEventSave::VoteData, FIELD(Id), FIELD(VoteCount), FIELD(TotalVoteCount));
DESCRIBE(PopularityVoteEventSave, BASE(IEventSave), FIELD(ResultForceOpenCount), FIELD(TotalGetCount),
         FIELD(IsEventEnd), FIELD(VoteList));

void PopularityVoteEventSave::InitWork() {
    MakeMissing(VoteList);
    // The searches below use the entries without a null check.
    VoteList.RemoveIf([](const auto& vote) { return !vote; });
}

// The count is added to the total, and VoteCount isn't touched. A candidate without an entry gets
// one: adding 2 and then 3 gives 5.
void PopularityVoteEventSave::setVoteData(int32_t _id, int32_t _count) {
    if (const auto* vote = VoteList.Find([&](const auto& entry) { return entry->Id == _id; }))
        (*vote)->TotalVoteCount += _count;
    else VoteList.Add(New<VoteData>(VoteData{.Id = _id, .TotalVoteCount = _count}));
}

int32_t PopularityVoteEventSave::getVoteCount(int32_t _id) const {
    const auto* vote = VoteList.Find([&](const auto& entry) { return entry->Id == _id; });
    return vote ? (*vote)->TotalVoteCount : 0;
}

void PopularityVoteEventSave::SetRuinsDataDict() {
    // The dictionary refers to the same objects as the list, so it sees changed totals. Candidates
    // added later are missing until this is called again.
    VoteDataDict = Dict<int32_t, Shared<VoteData>>::Empty();
    for (const auto& vote : VoteList) VoteDataDict.Put(vote->Id, vote);
}

bool PopularityVoteEventSave::IsOpen() const { return IsBeforeBufferedAt(); }
bool PopularityVoteEventSave::IsPlayEnable() const { return IsInPeriod(); }

} // namespace Data::User
