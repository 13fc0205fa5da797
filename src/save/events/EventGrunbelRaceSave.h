#pragma once

#include "save/events/EventRankingSave.h"

namespace Data::User {

// Races against one rival after another.
class EventGrunbelRaceSave : public EventRankingSave {
public:
    using CompetitionRankingMatchingUsers = Rival;

    List<Shared<CompetitionRankingMatchingUsers>> CompetitionRankingMatchingUsersList =
        List<Shared<CompetitionRankingMatchingUsers>>::Empty(); // including the player
    Nullable<DateTime> MachingLimitDate;                        // set when the server has no more races for the day
    int32_t RankingCount = 0;                                   // the server's number of the race

    Shared<CompetitionRankingMatchingUsers> GetCompetitionRankingMatchingUsers(const Text& friendId) const; // or null
    int32_t GetUserScore(const Text& friendId) const override;
    void CompetitionRankingMatchingUsersListSort(); // sorts by score
    // Sorts the two players of a race by score. If they are equal, the player comes first.
    void GrunbelRaceMatchingUsersListSort(const Text& myID);

    void SetDayMachingLimit(Nullable<DateTime> Dt) { MachingLimitDate = Dt; }
    bool IsDayMachingLimit() const { return MachingLimitDate.HasValue(); }
    bool CheckDayMachingLimit(); // Lifts the limit on the next day. Returns whether it did.
    bool HasRaceToday() const;   // false if the server has no more races for the day

    void RaceFinish(); // prepares the next race of the same event

    void InitWork() override;

private:
    DESCRIBED(EventGrunbelRaceSave);
};

} // namespace Data::User
