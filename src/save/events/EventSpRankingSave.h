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
    virtual int32_t GetUserScore(const Text& friendId) const; // 0 for a stranger
    // Wins count of which the server has not heard yet.
    bool HasScored(const Text& friendId) const;
    // By their scores, and among equal ones by who was first.
    void CompetitionRankingMatchingUsersListSort();

    void InitWork() override;

private:
    DESCRIBED(EventSpRankingSave);
};

} // namespace Data::User
