/*
 * Keeps the votes of a popularity event in step with the server, even if a request stays
 * unanswered. Give moves tickets into a vote's VoteCount, Tell sends that number, and the answer
 * decides: counted votes go to TotalVoteCount, refused ones become tickets again. Without an
 * answer they stay in VoteCount, where HasLoose finds them and TellLoose sends them again before
 * Give accepts more.
 */
#include "events/vote/Ballot.h"

#include "analytics/ActionLogManager.h"
#include "analytics/EventLogs.h"
#include "analytics/ItemLogs.h"
#include "core/DateTimeUtil.h"
#include "core/define/ActionLog.h"
#include "design/events/EventPopularityVoteData.h"
#include "design/puzzle/StageDatas.h"
#include "engine/async/Reply.h"
#include "events/frame/EventItems.h"
#include "save/UserData.h"
#include "save/items/Item.h"
#include "server/ApiRequest.h"
#include "server/records/ContestRecords.h"
#include "session/StageContext.h"

#include <map>

using namespace tavro_App_API;

static Data::User::Item& Items() { return *Data::UserData::Instance()->mItem; }

Ballot::Ballot(Shared<EventPopularityVoteData> design, Shared<Data::User::PopularityVoteEventSave> save)
    : m_Design(std::move(design)), m_Save(std::move(save)) {
    std::map<int32_t, int32_t> places;
    // The map sorts by DisplayNum, and emplace keeps the first item of a place: rows (2, 11), (1,
    // 12), (2, 13) give the candidates 12, 11. Place 2 is noted as taken, and 13 is left out.
    for (const auto& row : m_Design->VotingItemDataList)
        if (!places.emplace(row->DisplayNum, row->ItemID).second) m_TakenPlaces.Add(row->DisplayNum);
    for (const auto& [place, candidate] : places) m_Candidates.Add(candidate);
}

// Returns 0 without candidates. On a tie the one displayed first wins, since only a higher count
// replaces it.
int32_t Ballot::Favourite() const {
    int32_t favourite = m_Candidates.IsEmpty() ? 0 : m_Candidates.First();
    for (const int32_t candidate : m_Candidates)
        if (VotesFor(candidate) > VotesFor(favourite)) favourite = candidate;
    return favourite;
}

int32_t Ballot::VotesFor(int32_t candidate) const { return m_Save->getVoteCount(candidate); }
int32_t Ballot::Tickets() const { return Items().GetItemNum(m_Design->BaseData->VoteItemID); }
bool Ballot::IsOpen() const { return m_Save->IsPlayEnable(); }

bool Ballot::HasLoose() const {
    return m_Save->VoteList.Find([](const Vote& vote) { return vote->VoteCount > 0; }) != nullptr;
}

Task<> Ballot::TellLoose() {
    for (const Vote& vote : m_Save->VoteList.Snapshot())
        if (vote->VoteCount > 0) co_await Tell(vote);
}

// There is no request for the counted votes. So the tickets are deducted before the votes are sent, and returned only
// if the server refuses them.
Task<int32_t> Ballot::Give(int32_t candidate, int32_t count) {
    if (!IsOpen()) co_return 0;
    co_await TellLoose();
    // Tickets are read after the loose votes were sent, as a refusal gives some back. With 5
    // tickets, a wish for 8 becomes 5.
    count = std::min(count, Tickets());
    // The voting may have closed during the wait above.
    if (count < 1 || !IsOpen()) co_return 0;
    m_Save->setVoteData(candidate, 0);
    const Vote& vote = *m_Save->VoteList.Find([=](const Vote& each) { return each->Id == candidate; });
    if (vote->VoteCount > 0) co_return 0; // the connection is still lost
    Move(vote, count);
    co_return co_await Tell(vote) ? count : 0;
}

// Moves tickets from the player to the votes being sent, or back.
void Ballot::Move(const Vote& vote, int32_t count) {
    const Data::UserData::Together together;
    // What leaves one side enters the other: with 10 tickets and no votes, a count of 3 gives 7
    // and 3, and -3 restores them.
    Items().AddItem(m_Design->BaseData->VoteItemID, -count, DateTimeUtil::NowSeconds());
    vote->VoteCount += count;
    Data::UserData::Instance()->SaveItemData();
    Data::UserData::Instance()->SaveEventData();
}

// Takes its own Vote rather than a reference into the list, which may change during the wait.
Task<bool> Ballot::Tell(Vote vote) {
    enum class Answer : uint8_t { None, Counted, Refused };
    const int32_t count = vote->VoteCount;
    const Reply<Answer> reply;
    const bool isSent =
        ApiRequest::PutVoteSingle({.Amount = count, .EventID = m_Save->ID, .VoteID = vote->Id},
                                  reply.Tells<const Shared<ResponseBase>&>(Answer::Counted),
                                  reply.Tells<const Shared<ErrorResponse>&>(Answer::Refused), {.ShowConnect = true});
    // A request that couldn't be sent is treated as refused, so its tickets come back at once.
    const Answer answer = isSent ? co_await reply.Get() : Answer::Refused;
    if (answer == Answer::Refused) Move(vote, -count);
    if (answer == Answer::Counted) Count(vote, count);
    co_return answer == Answer::Counted;
}

void Ballot::Count(const Vote& vote, int32_t count) {
    vote->VoteCount -= count;
    vote->TotalVoteCount += count;
    ActionLog::Send_vote_character(
        {.character_id = vote->Id, .vote_num = count, .vote_num_total = vote->TotalVoteCount});
    const Shared<Stage> stage = GetStageContext().mStage;
    // Move has already deducted the tickets, so the number before is rebuilt: with 7 left after 3
    // votes, the log says 10 before and 7 after.
    ActionLog::Send_item_uses({.item_id = m_Design->BaseData->VoteItemID,
                               .use_num = count,
                               .num_before = Tickets() + count,
                               .num_after = Tickets(),
                               .source = Define::ActionLog::USE_SPOT::PopularityVote,
                               .source_id1 = stage ? stage->stageid : 0,
                               .use_id = DateTimeUtil::NowSeconds(),
                               .play_id = ActionLogManager::Instance()->playid},
                              false);
    EventItems::Keep();
}
