#pragma once

#include "core/Prelude.h"
#include "engine/async/Task.h"
#include "puzzle/results/WinEntries.h"
#include "server/records/ContestRecords.h"

namespace Data::User {
class EventEatingContestSave;
}

// The cats of a contest: the player and a partner against two rivals. The server matches them once and keeps their
// scores; the save contains their names and clothes.
//     const EatingTeams::Entrants met = co_await teams.Match();
//     teams.Meet(met);
//     co_await teams.Introduce();
class EatingTeams {
public:
    // The player first, then the partner and the rivals. Null if the server didn't respond.
    using Entrants = List<tavro_App_API::CompetitionRankingMatchingUsers>;

    explicit EatingTeams(Shared<Data::User::EventEatingContestSave> save) : m_Save(std::move(save)) {}

    Task<Entrants> Match();
    Task<Entrants> ChoosePartner(Text friendId); // replaces the partner chosen by the server
    void Meet(const Entrants& entrants) const;
    Task<> Introduce() const;

    Task<bool> Refresh(); // fetches the scores and the prizes
    bool IsAhead() const; // also true for a tie
    const List<tavro_App_API::CompetitionRankingRewards>& Prizes() const { return m_Prizes; }

    // Grants and saves the prizes after the end, once: those of the team, and that of the best eater. Returns false if
    // that was done before, or if the server hasn't provided them; then it can be called again.
    bool TakePrizes(List<WinEntry>& won);

    void TakeRecords(const List<tavro_App_API::CompetitionUserRecord>& records) const;

private:
    Entrants Taken(const Shared<tavro_App_API::PostCompetitionRankingMatchingResponse>& answer);
    void TellEnd() const;

    Shared<Data::User::EventEatingContestSave> m_Save;
    int32_t m_MostInStage = 0;
    List<tavro_App_API::CompetitionRankingRewards> m_Prizes;
};
