/*
 * Keeps the users of a matched race and the daily limit on matching. Lookups and sorting work on
 * CompetitionRankingMatchingUsersList, from which InitWork removes null entries first.
 * MachingLimitDate holds back further races until the day has changed, when CheckDayMachingLimit
 * clears it. RaceFinish drops the users and the flags of one race, so that the next can start
 * afresh.
 */
#include "save/events/EventGrunbelRaceSave.h"

#include "core/DateTimeUtil.h"
#include "core/define/Schedule.h"
#include "save/MakeMissing.h"
#include "save/TimeMarks.h"

namespace Data::User {

DESCRIBE(EventGrunbelRaceSave, POSITIONAL, FIELD(version), FIELD(SaveTimeStamp, Past), FIELD(ID), FIELD(Type),
         FIELD(IsDisable), FIELD(_Flags), FIELD(BufferedAt, Anytime), FIELD(IsRetryRequired),
         FIELD(CompetitionRankingMatchingUsersList), FIELD(ValidAt, Anytime), FIELD(InValidAt, Anytime),
         FIELD(CurrentRankingMasterPlayNum), FIELD(CurrentRankingNormalPlayNum), FIELD(CurrentRankingOtherPlayNum),
         FIELD(CompetitionPuzzleFinishRequestList), FIELD(MachingLimitDate, Anytime), FIELD(RankingCount));

void EventGrunbelRaceSave::InitWork() {
    MakeMissing(CompetitionRankingMatchingUsersList, CompetitionPuzzleFinishRequestList);
    CompetitionRankingMatchingUsersList.RemoveIf([](const auto& user) { return !user; });
}

Shared<EventGrunbelRaceSave::CompetitionRankingMatchingUsers> EventGrunbelRaceSave::GetCompetitionRankingMatchingUsers(
    const Text& friendId) const {
    return FindRival(CompetitionRankingMatchingUsersList, friendId);
}

int32_t EventGrunbelRaceSave::GetUserScore(const Text& friendId) const {
    const auto user = GetCompetitionRankingMatchingUsers(friendId);
    return user ? user->Score : 0;
}

void EventGrunbelRaceSave::CompetitionRankingMatchingUsersListSort() {
    CompetitionRankingMatchingUsersList.Sort([](const auto& a, const auto& b) { return a->Score > b->Score; });
}

// Puts the leader first, and the player first on a tie: with 30 points each and the player second,
// the two are swapped. With other than two users the list isn't even sorted.
void EventGrunbelRaceSave::GrunbelRaceMatchingUsersListSort(const Text& myID) {
    auto& users = CompetitionRankingMatchingUsersList;
    if (users.Count() != 2) return;
    CompetitionRankingMatchingUsersListSort();
    if (users[0]->Score == users[1]->Score && users[1]->FriendID == myID) std::swap(users[0], users[1]);
}

bool EventGrunbelRaceSave::HasRaceToday() const {
    if (!IsDayMachingLimit()) return true;
    // Also if the clock was ahead when the limit was set.
    return DateTimeUtil::BetweenDays0_Rocket(MachingLimitDate.Value(), DateTimeUtil::Now()) > 0;
}

// Lifts a limit from another day, and returns true only when it does so. With no limit, or one
// from today, nothing changes.
bool EventGrunbelRaceSave::CheckDayMachingLimit() {
    if (!IsDayMachingLimit() || !HasRaceToday()) return false;
    MachingLimitDate = nullptr;
    return true;
}

void EventGrunbelRaceSave::RaceFinish() {
    // Only the flags of a single race are cleared; others in _Flags stay as they are.
    for (const FlagBit flag : {FlagBit::WatchedStartPopup, FlagBit::WatchedRewardPopup, FlagBit::MatchingComplete,
                               FlagBit::MatchingDataSet, FlagBit::WatchedStartRace})
        Set(flag, false);
    CompetitionRankingMatchingUsersList.Clear();
}

} // namespace Data::User
