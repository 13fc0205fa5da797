#include "events/vote/Ballot.h"

#include "analytics/EventLogs.h"
#include "analytics/ItemLogs.h"
#include "core/DateTimeUtil.h"
#include "core/define/ActionLog.h"
#include "design/events/EventPopularityVoteData.h"
#include "events/frame/EventItems.h"
#include "save/UserData.h"
#include "save/events/PopularityVoteEventSave.h"
#include "save/items/Item.h"
#include "server/ApiRequest.h"
#include "server/records/ContestRecords.h"

#include <map>

using namespace tavro_App_API;

static Data::User::Item& Items() { return *Data::UserData::Instance()->mItem; }

Ballot::Ballot(Shared<EventPopularityVoteData> design, Shared<Data::User::PopularityVoteEventSave> save)
    : m_Design(std::move(design)), m_Save(std::move(save)) {
    std::map<int32_t, int32_t> places;
    for (const auto& row : m_Design->VotingItemDataList)
        if (!places.emplace(row->DisplayNum, row->ItemID).second) m_TakenPlaces.Add(row->DisplayNum);
    for (const auto& [place, candidate] : places) m_Candidates.Add(candidate);
}

int32_t Ballot::Favourite() const {
    int32_t favourite = m_Candidates.IsEmpty() ? 0 : m_Candidates.First();
    for (const int32_t candidate : m_Candidates)
        if (VotesFor(candidate) > VotesFor(favourite)) favourite = candidate;
    return favourite;
}

int32_t Ballot::VotesFor(int32_t candidate) const { return m_Save->getVoteCount(candidate); }
int32_t Ballot::Tickets() const { return Items().GetItemNum(m_Design->BaseData->VoteItemID); }
bool Ballot::IsOpen() const { return m_Save->IsPlayEnable(); }

Task<int32_t> Ballot::Vote(int32_t candidate, int32_t count) {
    count = std::min(count, Tickets());
    if (count < 1 || !IsOpen()) co_return 0;
    const PutVoteSingleRequest vote{.Amount = count, .EventID = m_Save->ID, .VoteID = candidate};
    if (!co_await ApiRequest::PutVoteSingle.Ask(vote, {.ShowConnect = true})) co_return 0;
    Take(candidate, count);
    co_return count;
}

void Ballot::Take(int32_t candidate, int32_t count) {
    const int32_t ticket = m_Design->BaseData->VoteItemID;
    {
        const Data::UserData::Together together;
        Items().AddItem(ticket, -count, DateTimeUtil::NowSeconds());
        m_Save->setVoteData(candidate, count);
        Data::UserData::Instance()->SaveItemData();
        Data::UserData::Instance()->SaveEventData();
    }
    ActionLog::Send_vote_character(
        {.character_id = candidate, .vote_num = count, .vote_num_total = VotesFor(candidate)});
    ActionLog::Send_item_uses({.item_id = ticket,
                               .use_num = count,
                               .num_before = Tickets() + count,
                               .num_after = Tickets(),
                               .source = Define::ActionLog::USE_SPOT::PopularityVote,
                               .use_id = DateTimeUtil::NowSeconds()},
                              false);
    EventItems::Keep();
}
