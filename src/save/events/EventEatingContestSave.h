#pragma once

#include "save/events/EventSpRankingSave.h"

#include <array>

namespace Data::User {

// Two teams of two eat for the win, with a boost now and then.
class EventEatingContestSave : public EventSpRankingSave {
public:
    ENUM(boost, int32_t, None, READY, BOOSTING, COOLDOWN);

    struct EatingContestUser : CompetitionRankingMatchingUsers {
        int32_t GroupID = 0; // 0 and 1 are the first team, 2 and 3 the second
        DESCRIBED(EatingContestUser);
    };

    List<Shared<EatingContestUser>> EatingContestUsers = List<Shared<EatingContestUser>>::Empty(); // the player too
    int32_t ScoreUpperLimit = 9999;                                                                // of a stage
    bool IsFirstOpened = false; // the contest's screen was opened

    int64_t BoostStartTime = 0; // of the current or last boost
    int64_t AutoBoostStartTime = 0;
    int64_t boostRecoverTime = 0; // when the next one may start
    int32_t boostDuration = 3600; // seconds
    int32_t boostRate = 1;        // by which it multiplies the score

    std::array<int32_t, 2> GetTeamScore() const;
    Shared<EatingContestUser> GetWvpUser() const; // who has the highest score, or none
    int32_t GetUserScore(const Text& friendId) const override;
    void SetRankEatingContest(); // ranks all by their scores; the list keeps its order

    boost getEatingContestBoostState() const;
    bool IsBoostReady() const { return getEatingContestBoostState() == boost::READY; }
    bool IsBoosting() const { return getEatingContestBoostState() == boost::BOOSTING; }
    bool IsBoostCoolDown() const { return getEatingContestBoostState() == boost::COOLDOWN; }
    int64_t GetRemainBoostRecoverTime() const; // never below 0
    int64_t GetRemainBoostTime() const;

    void InitWork() override;

private:
    DESCRIBED(EventEatingContestSave);
};

} // namespace Data::User
