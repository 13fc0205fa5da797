/*
 * Keeps the rivals of a special ranking and looks up their scores by friend id. InitWork prepares
 * the lists first. When the schedule is updated during play, GoOn can make the ranking show its
 * reward again.
 */
#include "save/events/EventSpRankingSave.h"

#include "core/define/Schedule.h"
#include "save/MakeMissing.h"
#include "save/TimeMarks.h"
#include "save/UserData.h"
#include "save/player/Player.h"

namespace Data::User {

DESCRIBE(EventSpRankingSave::CompetitionRankingMatchingUsers, BASE(Rival), FIELD(RirePower),
         FIELD(UserActivityManifest));
DESCRIBE(EventSpRankingSave, POSITIONAL, FIELD(version), FIELD(SaveTimeStamp, Past), FIELD(ID), FIELD(Type),
         FIELD(IsDisable), FIELD(_Flags), FIELD(BufferedAt, Anytime), FIELD(IsRetryRequired),
         FIELD(CompetitionRankingMatchingUsersList), FIELD(ValidAt, Anytime), FIELD(InValidAt, Anytime),
         FIELD(CurrentRankingMasterPlayNum), FIELD(CurrentRankingNormalPlayNum), FIELD(CurrentRankingOtherPlayNum),
         FIELD(CompetitionPuzzleFinishRequestList));

void EventSpRankingSave::InitWork() {
    MakeMissing(CompetitionRankingMatchingUsersList, CompetitionPuzzleFinishRequestList);
    // Null entries are dropped here so that the lookup and the sort work on a list without them.
    CompetitionRankingMatchingUsersList.RemoveIf([](const auto& user) { return !user; });
}

Shared<EventSpRankingSave::CompetitionRankingMatchingUsers> EventSpRankingSave::GetCompetitionRankingMatchingUsers(
    const Text& friendId) const {
    return FindRival(CompetitionRankingMatchingUsersList, friendId);
}

int32_t EventSpRankingSave::GetUserScore(const Text& friendId) const {
    const auto user = GetCompetitionRankingMatchingUsers(friendId);
    // The result 0 can mean a rival without points as well as an unknown friend id.
    return user ? user->Score : 0;
}

void EventSpRankingSave::CompetitionRankingMatchingUsersListSort() { SortByScore(CompetitionRankingMatchingUsersList); }

// Lets players without points win a reward again. All others have received theirs, which is given only once.
void EventSpRankingSave::GoOn() {
    // WatchedRewardPopup is the same bit as WatchedEndPopup, so clearing it also lets IsOpen
    // return true again until BufferedAt. The base version isn't called, so ResultForceOpenCount
    // keeps its value.
    if (Type == Define::Schedule::EVENTTYPE::SP_RANKING && Has(FlagBit::WatchedRewardPopup) &&
        !HasScored(::Data::UserData::Instance()->mPlayer->FriendCode))
        Set(FlagBit::WatchedRewardPopup, false);
}

} // namespace Data::User
