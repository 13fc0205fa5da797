#pragma once

#include "save/events/EventRankingSave.h"

namespace Data::User {

// The special ranking: the player who uses the most special pieces wins.
class EventSpRankingSave : public EventRankingSave {
public:
    struct CompetitionRankingMatchingUsers : Rival {
        int32_t RirePower = 0;
        Text UserActivityManifest; // JSON
        DESCRIBED(CompetitionRankingMatchingUsers);
    };

    List<Shared<CompetitionRankingMatchingUsers>> CompetitionRankingMatchingUsersList =
        List<Shared<CompetitionRankingMatchingUsers>>::Empty(); // including the player

    Shared<CompetitionRankingMatchingUsers> GetCompetitionRankingMatchingUsers(const Text& friendId) const; // or null
    int32_t GetUserScore(const Text& friendId) const override;
    // Sorts by score; equal scores by who had it first.
    void CompetitionRankingMatchingUsersListSort();

    void InitWork() override;

protected:
    void GoOn() override;

private:
    DESCRIBED(EventSpRankingSave);
};

} // namespace Data::User
