#pragma once

#include "save/events/EventSpRankingSave.h"

#include <array>

namespace Data::User {

// The eating contest: two teams of two players, who can start a boost now and then.
class EventEatingContestSave : public EventSpRankingSave {
public:
    ENUM(boost, int32_t, None, READY, BOOSTING, COOLDOWN);

    struct EatingContestUser : CompetitionRankingMatchingUsers {
        int32_t GroupID = 0; // 0 and 1 are the first team, 2 and 3 the second
        DESCRIBED(EatingContestUser);
    };

    // Including the player.
    List<Shared<EatingContestUser>> EatingContestUsers = List<Shared<EatingContestUser>>::Empty();
    int32_t ScoreUpperLimit = 9999; // for one stage
    bool IsFirstOpened = false;     // the contest's screen was opened

    int64_t BoostStartTime = 0; // of the current or last boost
    int64_t AutoBoostStartTime = 0;
    int64_t boostRecoverTime = 0; // when the next one may start
    int32_t boostDuration = 3600; // seconds
    int32_t boostRate = 1;        // the factor for the score

    std::array<int32_t, 2> GetTeamScore() const;
    Shared<EatingContestUser> GetWvpUser() const; // the player with the highest score, or null
    int32_t GetUserScore(const Text& friendId) const override;
    void SetRankEatingContest(); // Sets the ranks by score, and keeps the order of the list.

    boost getEatingContestBoostState() const;
    bool IsBoostReady() const { return getEatingContestBoostState() == boost::READY; }
    bool IsBoosting() const { return getEatingContestBoostState() == boost::BOOSTING; }
    bool IsBoostCoolDown() const { return getEatingContestBoostState() == boost::COOLDOWN; }
    int64_t GetRemainBoostRecoverTime() const; // seconds, at least 0
    int64_t GetRemainBoostTime() const;

    void InitWork() override;

private:
    DESCRIBED(EventEatingContestSave);
};

} // namespace Data::User
