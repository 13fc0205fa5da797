#pragma once

#include "core/define/RaceGoalType.h"
#include "engine/async/Task.h"
#include "puzzle/results/WinEntries.h"
#include "save/events/EventGrunbelRaceSave.h"
#include "server/records/ContestRecords.h"

// A race of two to a number of special pieces. The server finds the rival and keeps the scores; who has won, and that
// it is over, is decided here. Afterwards the event may bring the next race.
//     if (co_await duel->Match() && co_await duel->Refresh()) Show(duel->Result());
class RaceDuel {
public:
    using Goal = Define::RaceGoalType;
    using Racer = Data::User::EventGrunbelRaceSave::CompetitionRankingMatchingUsers;

    explicit RaceDuel(Shared<Data::User::EventGrunbelRaceSave> save); // stands as it was last saved

    // Goes on where it was cut off. False without an answer, and when there is no more race today.
    Task<bool> Match();
    Task<bool> Refresh(); // the scores, and what each place brings

    // As they were at the last refresh, also after the race is over.
    Goal Result() const { return m_Result; }
    bool IsDecided() const { return m_Result > Goal::Running; }
    bool HasWon() const { return m_Result == Goal::Win || m_Result == Goal::ByeWin; }
    int32_t Target() const { return m_Target; }
    int32_t Count() const { return m_Save->RankingCount; } // how many races the player has had, with this one
    const Shared<Racer>& Player() const { return m_Player; }
    const Shared<Racer>& Rival() const { return m_Rival; } // none when the server has found nobody
    int32_t Score() const { return m_Player ? m_Player->Score : 0; }
    int32_t RivalScore() const; // as it is shown: never beyond the target, and never there when the player has won
    float Lead() const;         // of the player, as a share of the way
    const List<tavro_App_API::CompetitionRankingRewards>& Prizes() const { return m_Prizes; }

    // A decided race is over then, and what the player's place brings is given and saved, once. False when the server
    // has not taken it; then the race stays, and the player may come back to its end.
    Task<bool> Finish(List<WinEntry>& won);

private:
    bool TakeRecords(const List<tavro_App_API::CompetitionUserRecord>& records);
    void Recall(); // who runs, and how it stands
    Goal Judge() const;
    Task<> Introduce() const;
    void Tell(int32_t place) const;

    Shared<Data::User::EventGrunbelRaceSave> m_Save;
    Shared<Racer> m_Player, m_Rival;
    List<tavro_App_API::CompetitionRankingRewards> m_Prizes;
    int32_t m_Target = 0;
    Goal m_Result = Goal::Running;
};
