#pragma once

#include "core/Prelude.h"
#include "engine/async/Task.h"
#include "puzzle/results/WinEntries.h"
#include "server/records/ContestRecords.h"

namespace Data::User {
class EventEatingContestSave;
}

// Who eats in a contest: the player and his partner against two rivals. The server matches them once, and keeps their
// scores; the save knows who they are and what they wear.
//     const EatingTeams::Entrants met = co_await teams.Match();
//     teams.Meet(met);
//     co_await teams.Introduce();
class EatingTeams {
public:
    // The player first, then the partner and the rivals. Absent without an answer of the server.
    using Entrants = List<tavro_App_API::CompetitionRankingMatchingUsers>;

    explicit EatingTeams(Shared<Data::User::EventEatingContestSave> save) : m_Save(std::move(save)) {}

    Task<Entrants> Match();
    Task<Entrants> ChoosePartner(Text friendId); // in place of the one whom the server has put in
    void Meet(const Entrants& entrants) const;
    Task<> Introduce() const;

    Task<bool> Refresh(); // the scores, and what the teams can win
    bool IsAhead() const; // or level
    const List<tavro_App_API::CompetitionRankingRewards>& Prizes() const { return m_Prizes; }

    // It is over: what the player's team has won, and what he gets as the best eater, are given and saved, once. False
    // when the server doesn't say what; then he may ask again.
    bool TakePrizes(List<WinEntry>& won);

    void TakeRecords(const List<tavro_App_API::CompetitionUserRecord>& records) const;

private:
    Entrants Taken(const Shared<tavro_App_API::PostCompetitionRankingMatchingResponse>& answer);
    void TellEnd() const;

    Shared<Data::User::EventEatingContestSave> m_Save;
    int32_t m_MostInStage = 0;
    List<tavro_App_API::CompetitionRankingRewards> m_Prizes;
};
