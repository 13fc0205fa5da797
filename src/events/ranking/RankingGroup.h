#pragma once

#include "core/Prelude.h"
#include "engine/async/Task.h"
#include "puzzle/results/WinEntries.h"
#include "server/records/ContestRecords.h"

namespace Data::User {
class EventSpRankingSave;
}

// The players whom a ranking compares. The server matches them once, and keeps their scores; the save knows who they
// are and what they wear.
//     if (co_await group.Match() && co_await group.Refresh()) Show(group.Place());
class RankingGroup {
public:
    explicit RankingGroup(Shared<Data::User::EventSpRankingSave> save) : m_Save(std::move(save)) {}

    Task<bool> Match();    // goes on where it was cut off. False without an answer
    Task<bool> Refresh();  // the scores, and what each place brings
    int32_t Place() const; // of the player, from 1; 0 for who isn't among them
    const List<tavro_App_API::CompetitionRankingRewards>& Prizes() const { return m_Prizes; }

    // It is over: what the player's place brings is given and saved, once. False when the server doesn't say what; then
    // he may ask again.
    Task<bool> TakePrize(List<WinEntry>& won);

    // Who is no longer in the records has left.
    void TakeRecords(const List<tavro_App_API::CompetitionUserRecord>& records);

private:
    Task<> Introduce() const;
    void TellEnd() const;

    Shared<Data::User::EventSpRankingSave> m_Save;
    List<tavro_App_API::CompetitionRankingRewards> m_Prizes;
};
