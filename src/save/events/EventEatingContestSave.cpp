/*
 * Evaluates the scores of the eating contest and the state of its boost. The score methods go
 * through EatingContestUsers and rely on InitWork to have removed null entries. The boost's state
 * isn't stored but worked out from the clock and the stored times at each call.
 */
#include "save/events/EventEatingContestSave.h"

#include "core/DateTimeUtil.h"
#include "save/MakeMissing.h"
#include "save/TimeMarks.h"

namespace Data::User {

DESCRIBE(EventEatingContestSave::EatingContestUser, FIELD(GroupID), BASE(CompetitionRankingMatchingUsers));
DESCRIBE(EventEatingContestSave, BASE(EventSpRankingSave), FIELD(EatingContestUsers), FIELD(BoostStartTime, Anytime),
         FIELD(boostRecoverTime, Anytime), FIELD(IsFirstOpened), FIELD(ScoreUpperLimit), FIELD(boostDuration),
         FIELD(AutoBoostStartTime, Anytime), FIELD(boostRate));

void EventEatingContestSave::InitWork() {
    EventSpRankingSave::InitWork();
    MakeMissing(EatingContestUsers);
    EatingContestUsers.RemoveIf([](const auto& user) { return !user; });
}

std::array<int32_t, 2> EventEatingContestSave::GetTeamScore() const {
    std::array<int32_t, 2> scores = {};
    // Half the GroupID is the team's index, so 0 and 1 add to the first score, 2 and 3 to the
    // second. Other ids are skipped, as they could index outside the array.
    for (const auto& user : EatingContestUsers)
        if (user->GroupID >= 0 && user->GroupID < 4) scores[user->GroupID / 2] += user->Score;
    return scores;
}

// On equal scores the user who comes first in the list wins.
Shared<EventEatingContestSave::EatingContestUser> EventEatingContestSave::GetWvpUser() const {
    Shared<EatingContestUser> best;
    for (const auto& user : EatingContestUsers)
        if (!best || user->Score > best->Score) best = user;
    return best;
}

int32_t EventEatingContestSave::GetUserScore(const Text& friendId) const {
    const auto user = FindRival(EatingContestUsers, friendId);
    return user ? user->Score : 0;
}

void EventEatingContestSave::SetRankEatingContest() {
    // The sorted copy shares its users with EatingContestUsers, so the ranks arrive there too.
    // Equal scores still get different ranks: 50, 50 and 20 become 1, 2 and 3.
    auto users = EatingContestUsers;
    users.Sort([](const auto& a, const auto& b) { return a->Score > b->Score; });
    int32_t rank = 0;
    for (const auto& user : users) user->Rank = ++rank;
}

// The end of the event overrides a running boost. With a start at 10000, a duration of 3600 and
// recovery at 20000, the state is BOOSTING until 13599, COOLDOWN until 19999, then READY.
EventEatingContestSave::boost EventEatingContestSave::getEatingContestBoostState() const {
    const int64_t now = DateTimeUtil::NowSeconds();
    if (InValidAt < now) return boost::None;
    if (AutoBoostStartTime == 0 && BoostStartTime == 0) return boost::READY;
    if (now < BoostStartTime + boostDuration) return boost::BOOSTING;
    return GetRemainBoostRecoverTime() < 1 ? boost::READY : boost::COOLDOWN;
}

int64_t EventEatingContestSave::GetRemainBoostRecoverTime() const {
    return std::max<int64_t>(boostRecoverTime - DateTimeUtil::NowSeconds(), 0);
}
// This isn't limited to 0, so it turns negative once the boost is over.
int64_t EventEatingContestSave::GetRemainBoostTime() const {
    return BoostStartTime + boostDuration - DateTimeUtil::NowSeconds();
}

} // namespace Data::User
