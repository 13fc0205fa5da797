#pragma once

#include "save/events/EventRankingSave.h"

namespace Data::User {

// The special ranking: who uses the most special pieces.
class EventSpRankingSave : public EventRankingSave {
public:
    struct CompetitionRankingMatchingUsers : Rival {
        int32_t RirePower = 0;
        Text UserActivityManifest; // in JSON
        DESCRIBED(CompetitionRankingMatchingUsers);
    };

    List<Shared<CompetitionRankingMatchingUsers>> CompetitionRankingMatchingUsersList =
        List<Shared<CompetitionRankingMatchingUsers>>::Empty(); // the player too

    Shared<CompetitionRankingMatchingUsers> GetCompetitionRankingMatchingUsers(const Text& friendId) const; // or none
    int32_t GetUserScore(const Text& friendId) const override;
    // By their scores, and among equal ones by who was first.
    void CompetitionRankingMatchingUsersListSort();

    void InitWork() override;

protected:
    void GoOn() override;

private:
    DESCRIBED(EventSpRankingSave);
};

} // namespace Data::User
