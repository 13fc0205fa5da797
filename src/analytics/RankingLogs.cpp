/*
 * Builds the text about the player's competitors and translates event types into ranking types.
 * Each list ends in ListOpponents, which writes ID, score and rank; the callers differ in where
 * the rank comes from. Lists ranked by place are sorted first, and the sort reorders the list in
 * the save itself.
 */
#include "analytics/RankingLogs.h"

#include "core/define/Schedule.h"
#include "engine/describe/JsonText.h"
#include "save/UserData.h"
#include "save/events/EventEatingContestSave.h"
#include "save/events/EventGrunbelRaceSave.h"
#include "save/player/PlayerMasterQuestData.h"

namespace ActionLog {
namespace {

using Define::ActionLog::RankingType;
using Define::Schedule::EVENTTYPE;

// Returns the opponents as JSON. rankOf returns the rank for an index in the list.
template <class User, class RankOf>
Text ListOpponents(const List<Shared<User>>& users, RankOf rankOf) {
    std::string json = "[";
    // Two users with scores 50 and 30, ranked by place, get "value":50,"rank":1 and
    // "value":30,"rank":2. An empty list gives [], the same text as for an event without
    // competitors.
    for (int i = 0; i < users.Count(); ++i) {
        json += i == 0 ? "{\"_friend_id\":" : ",{\"_friend_id\":";
        const Text& id = users[i]->FriendID;
        engine::AppendString(json, id.IsAbsent() ? "" : id.View(), engine::JsonText::Packed);
        json += ",\"value\":" + std::to_string(users[i]->Score) + ",\"rank\":" + std::to_string(rankOf(i)) + '}';
    }
    return json + ']';
}

int32_t ByPlace(int i) { return i + 1; }

} // namespace

RankingType EventTypeToRankingType(EVENTTYPE event) {
    switch (event) {
        case EVENTTYPE::SP_RANKING: return RankingType::SP_Ranking;
        case EVENTTYPE::GRUNBEL_RACE: return RankingType::GrunbelRace;
        case EVENTTYPE::EATING_CONTEST: return RankingType::EatingContest;
        // Any other event maps to NULL_, so a new ranking event needs its own case.
        default: return RankingType::NULL_;
    }
}

Text GetEventRankingOpponent(const Shared<Data::User::IEventSave>& save, int32_t rank) {
    using namespace Data::User;
    if (!save) return "[]";
    if (const auto contest = save.As<EventEatingContestSave>())
        return GetEatingOpponentsRanking(contest->EatingContestUsers);
    if (const auto ranking = save.As<EventSpRankingSave>()) {
        ranking->CompetitionRankingMatchingUsersListSort();
        return ListOpponents(ranking->CompetitionRankingMatchingUsersList, ByPlace);
    }
    if (const auto race = save.As<EventGrunbelRaceSave>()) {
        race->CompetitionRankingMatchingUsersListSort();
        // A rank of 3 numbers the list 1, 2, 3, while a 0 or the default of -1 is written for all.
        return ListOpponents(race->CompetitionRankingMatchingUsersList,
                             [rank](int i) { return rank > 0 ? ByPlace(i) : rank; });
    }
    return "[]";
}

Text GetEatingOpponentsRanking(const List<Shared<Data::User::EventEatingContestSave::EatingContestUser>>& users) {
    // The users carry their own rank, so no sort is needed for the ranks to be right.
    return ListOpponents(users, [&](int i) { return users[i]->Rank; });
}

Text GetMasterRankingOpponent() {
    const auto quest = Data::UserData::Instance()->mPlayer->MasterQuestSaveData;
    quest->MasterRankingMatchingUserListSort();
    return ListOpponents(quest->MasterRankingMatchingUserList, ByPlace);
}

} // namespace ActionLog
