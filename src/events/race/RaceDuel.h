#pragma once

#include "core/define/RaceGoalType.h"
#include "engine/async/Task.h"
#include "puzzle/results/WinEntries.h"
#include "save/events/EventGrunbelRaceSave.h"
#include "server/records/ContestRecords.h"

// The rules of a race between two players to a number of special pieces. The server finds the rival and keeps the
// scores; this class decides on the winner and the end. Another race may follow.
//     if (co_await duel->Match() && co_await duel->Refresh()) Show(duel->Result());
class RaceDuel {
public:
    using Goal = Define::RaceGoalType;
    using Racer = Data::User::EventGrunbelRaceSave::CompetitionRankingMatchingUsers;

    explicit RaceDuel(Shared<Data::User::EventGrunbelRaceSave> save); // starts with the last saved state

    // Starts or resumes a race. Returns false without a response, or if there is no other race today.
    Task<bool> Match();
    Task<bool> Refresh(); // fetches the scores and the prizes

    // The state at the last refresh, even if the race is over.
    Goal Result() const { return m_Result; }
    bool IsDecided() const { return m_Result > Goal::Running; }
    bool HasWon() const { return m_Result == Goal::Win || m_Result == Goal::ByeWin; }
    int32_t Target() const { return m_Target; }
    int32_t Count() const { return m_Save->RankingCount; } // the number of races including this one
    const Shared<Racer>& Player() const { return m_Player; }
    const Shared<Racer>& Rival() const { return m_Rival; } // null if the server has found nobody
    int32_t Score() const { return m_Player ? m_Player->Score : 0; }
    int32_t RivalScore() const; // as displayed: at most the target, and below it if the player has won
    float Lead() const;         // the player's lead, as a share of the way
    const List<tavro_App_API::CompetitionRankingRewards>& Prizes() const { return m_Prizes; }

    // Ends a race that is decided, and grants and saves the player's prize, once. Returns false if the server hasn't
    // confirmed it; then the race stays as it is, and the player can return to its end.
    Task<bool> Finish(List<WinEntry>& won);

private:
    bool TakeRecords(const List<tavro_App_API::CompetitionUserRecord>& records);
    void Recall(); // restores the racers and the scores from the save
    Goal Judge() const;
    Task<> Introduce() const;
    void Tell(int32_t place) const;

    Shared<Data::User::EventGrunbelRaceSave> m_Save;
    Shared<Racer> m_Player, m_Rival;
    List<tavro_App_API::CompetitionRankingRewards> m_Prizes;
    int32_t m_Target = 0;
    Goal m_Result = Goal::Running;
};
