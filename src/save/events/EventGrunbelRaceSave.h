#pragma once

#include "save/events/EventRankingSave.h"

namespace Data::User {

// Races against one rival after another.
class EventGrunbelRaceSave : public EventRankingSave {
public:
    using CompetitionRankingMatchingUsers = Rival;

    List<Shared<CompetitionRankingMatchingUsers>> CompetitionRankingMatchingUsersList =
        List<Shared<CompetitionRankingMatchingUsers>>::Empty(); // the player too
    Nullable<DateTime> MachingLimitDate;                        // when the server had no more races for the day
    int32_t RankingCount = 0;                                   // the number of the race, as the server counts

    Shared<CompetitionRankingMatchingUsers> GetCompetitionRankingMatchingUsers(const Text& friendId) const; // or none
    int32_t GetUserScore(const Text& friendId) const override;
    void CompetitionRankingMatchingUsersListSort(); // by their scores
    // The same for the two of a race; the player leads a tie.
    void GrunbelRaceMatchingUsersListSort(const Text& myID);

    void SetDayMachingLimit(Nullable<DateTime> Dt) { MachingLimitDate = Dt; }
    bool IsDayMachingLimit() const { return MachingLimitDate.HasValue(); }
    bool CheckDayMachingLimit(); // true when the next day has come, which lifts the limit
    bool HasRaceToday() const;   // as far as the server has told

    void RaceFinish(); // makes ready for another race in the same event

    void InitWork() override;

private:
    DESCRIBED(EventGrunbelRaceSave);
};

} // namespace Data::User
