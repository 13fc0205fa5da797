#include "events/ranking/RankingGroup.h"

#include "analytics/RankingLogs.h"
#include "core/define/ActionLog.h"
#include "events/frame/EventItems.h"
#include "events/frame/Rivals.h"
#include "save/UserData.h"
#include "save/events/EventSpRankingSave.h"
#include "save/player/Player.h"
#include "server/ApiRequest.h"
#include "server/records/ContestRecords.h"

using namespace tavro_App_API;
using Seen = Data::User::IEventSave::FlagBit;
using Member = Data::User::EventSpRankingSave::CompetitionRankingMatchingUsers;

namespace {

constexpr CallOptions Shown{.ShowConnect = true};
constexpr int32_t RankingType = 1; // for the analytics

Data::UserData& TheSave() { return *Data::UserData::Instance(); }

} // namespace

Task<bool> RankingGroup::Match() {
    if (!m_Save->Has(Seen::MatchingComplete)) {
        const PostCompetitionRankingMatchingRequest request{.RankingID = m_Save->ID};
        const auto answer = co_await ApiRequest::PostCompetitionRankingMatching.Ask(request, Shown);
        if (!answer || answer->CompetitionRankingMatchingUsers.IsEmpty()) co_return false;
        m_Save->CompetitionRankingMatchingUsersList = Rivals::Meet<Member>(answer->CompetitionRankingMatchingUsers);
        m_Save->Set(Seen::MatchingComplete);
        TheSave().SaveEventData();
    }
    if (m_Save->Has(Seen::MatchingDataSet)) co_return true;
    co_await Introduce();
    co_return true;
}

Task<> RankingGroup::Introduce() const {
    const Rivals rivals(m_Save->CompetitionRankingMatchingUsersList);
    co_await rivals.Introduce();
    for (const Shared<Member>& member : m_Save->CompetitionRankingMatchingUsersList)
        member->RirePower = Rivals::InventPower(Rivals::KindOf(member->FriendID));
    ActionLog::Send_ranking_attend_event({.ranking_id = m_Save->GetActionLogScheduleID(),
                                          .type = RankingType,
                                          .bot_tracking_num = rivals.Count(Rivals::Tracking),
                                          .bot_self_num = rivals.Count(Rivals::Self),
                                          .user_num = rivals.Count(Rivals::Player),
                                          .start_time = m_Save->ValidAt,
                                          .end_time = m_Save->InValidAt,
                                          .attend = 1});
    m_Save->Set(Seen::MatchingDataSet);
    TheSave().SaveEventData();
}

Task<bool> RankingGroup::Refresh() {
    const auto answer = co_await ApiRequest::GetCompetitionRanking.Ask(m_Save->ID, Shown);
    if (!answer) co_return false;
    m_Prizes = answer->CompetitionRankingRewards;
    TakeRecords(answer->RankingRecords);
    co_return true;
}

void RankingGroup::TakeRecords(const List<CompetitionUserRecord>& records) {
    constexpr int32_t Practice = 3; // makes opponents stronger who have scored
    auto& members = m_Save->CompetitionRankingMatchingUsersList;
    members.RemoveIf([&](const Shared<Member>& member) {
        const auto* record = records.Find([&](const auto& each) { return each.FriendID == member->FriendID; });
        if (!record) return true;
        if (Rivals::KindOf(member->FriendID) == Rivals::Player) member->RirePower = record->RirePower;
        else if (member->Score < record->Score) member->RirePower += Practice;
        member->UserActivityManifest = record->ActivityData;
        member->Score = record->Score;
        member->UpdatedAt = record->UpdatedAt;
        return false;
    });
    m_Save->CompetitionRankingMatchingUsersListSort();
    TheSave().SaveEventData();
}

int32_t RankingGroup::Place() const {
    const auto& members = m_Save->CompetitionRankingMatchingUsersList;
    for (int32_t i = 0; i < members.Count(); ++i)
        if (members[i]->FriendID == TheSave().mPlayer->FriendCode) return i + 1;
    return 0;
}

Task<bool> RankingGroup::TakePrize(List<WinEntry>& won) {
    const int32_t place = Place();
    List<CompetitionItemSet> items;
    if (m_Prizes.Find([=](const auto& prize) { return prize.Rank == place; })) {
        const auto answer = co_await ApiRequest::GetCompetitionRankingReward.Ask(m_Save->ID, Shown);
        if (!answer) co_return false;
        items = answer->Reward;
    }
    if (m_Save->Has(Seen::WatchedRewardPopup)) co_return false;
    const Data::UserData::Together together;
    List<EventItems::Prize> prizes;
    for (const CompetitionItemSet& item : items) prizes.Add({item.ItemID, item.ItemNum});
    won = EventItems::Give(prizes, Define::ActionLog::GET_SPOT::CompetitionRankingReward,
                           m_Save->GetActionLogScheduleID(), place);
    m_Save->Set(Seen::WatchedRewardPopup);
    TellEnd();
    EventItems::Keep();
    co_return true;
}

void RankingGroup::TellEnd() const {
    ActionLog::Send_ranking_end_event({.ranking_id = m_Save->GetActionLogScheduleID(),
                                       .type = RankingType,
                                       .point_num = m_Save->GetUserScore(TheSave().mPlayer->FriendCode),
                                       .rank = Place(),
                                       .play_total = m_Save->CurrentRankingNormalPlayNum,
                                       .play_total_m = m_Save->CurrentRankingMasterPlayNum,
                                       .play_total_o = m_Save->CurrentRankingOtherPlayNum,
                                       .attend = 1},
                                      false);
}
