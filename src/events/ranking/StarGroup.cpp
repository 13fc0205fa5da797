/*
 * Runs the star ranking against the server and keeps its state in the event save. Match() finds
 * the opponents once and introduces them, Refresh() reports the player's wins and fetches scores
 * and prizes, and TakePrize() closes the ranking. Flags in the save record which steps are
 * finished, so an interrupted sequence continues where it stopped. The prize list lives only in
 * memory, so TakePrize() needs a successful Refresh() on the same object before it.
 */
#include "events/ranking/StarGroup.h"

#include "analytics/RankingLogs.h"
#include "core/define/ActionLog.h"
#include "events/frame/Rivals.h"
#include "puzzle/results/FinishPosts.h"
#include "save/UserData.h"
#include "save/player/Player.h"
#include "server/ApiRequest.h"
#include "server/ConnectingPanel.h"
#include "server/records/ContestRecords.h"

using namespace tavro_App_API;
using Seen = Data::User::IEventSave::FlagBit;

namespace {

constexpr auto RankingType = Define::ActionLog::RankingType::SP_Ranking;

Data::UserData& TheSave() { return *Data::UserData::Instance(); }

List<EventItems::Prize> ItemsOf(const List<CompetitionItemSet>& items) {
    List<EventItems::Prize> prizes;
    for (const CompetitionItemSet& item : items) prizes.Add({item.ItemID, item.ItemNum});
    return prizes;
}

} // namespace

// Saves the opponents before introducing them. If the game ends during the introduction, the next
// call skips the request and only repeats the introduction. A failed or empty answer returns false
// with no flag set, so matching can be tried again.
Task<bool> StarGroup::Match() {
    if (!m_Save->Has(Seen::MatchingComplete)) {
        const int32_t ranking = m_Save->GetActionLogScheduleID();
        const auto tell = [ranking](const Text& why, int32_t) {
            ActionLog::Send_ranking_failure_event({.ranking_id = ranking, .type = RankingType, .result = why});
        };
        const PostCompetitionRankingMatchingRequest request{.RankingID = m_Save->ID};
        const auto answer = co_await Rivals::Match(ApiRequest::PostCompetitionRankingMatching, request, tell);
        if (!answer || answer->CompetitionRankingMatchingUsers.IsEmpty()) co_return false;
        m_Save->CompetitionRankingMatchingUsersList = Rivals::Meet<Member>(answer->CompetitionRankingMatchingUsers);
        m_Save->Set(Seen::MatchingComplete);
        TheSave().SaveEventData();
    }
    if (!m_Save->Has(Seen::MatchingDataSet)) co_await Introduce();
    co_return true;
}

Task<> StarGroup::Introduce() const {
    const Rivals rivals(m_Save->CompetitionRankingMatchingUsersList);
    co_await rivals.Introduce();
    for (const Shared<Member>& member : m_Save->CompetitionRankingMatchingUsersList)
        member->RirePower = Rivals::InventPower(Rivals::KindOf(member->FriendID));
    rivals.TellStart(*m_Save, RankingType, 1);
    m_Save->Set(Seen::MatchingDataSet);
    TheSave().SaveEventData();
}

Task<bool> StarGroup::Refresh() {
    const ConnectingPanel::Held sign(false); // appears if the request takes long
    NoteWins(m_Save->HasScored(TheSave().mPlayer->FriendCode));
    const auto rest = co_await FinishPosts::PostContest(FinishPosts::Contest::SpRanking, m_Save);
    // While the ranking is running, an unreported win doesn't stop the refresh. Once the result is
    // due it does, since the final places would lack that win.
    if (rest == FinishPosts::Rest::Unheard && IsResultDue()) co_return false; // the pending wins count, too
    const auto answer = co_await BriefCalls::Ask(ApiRequest::GetCompetitionRanking, m_Save->ID);
    if (!answer || !co_await TakeRecords(answer->RankingRecords)) co_return false;
    // The old prizes stay until the new records have been accepted. The server names one rank per
    // reward, so First and Last are equal.
    m_Prizes.Clear();
    for (const CompetitionRankingRewards& reward : answer->CompetitionRankingRewards)
        m_Prizes.Add({reward.Rank, reward.Rank, ItemsOf(reward.ItemSet)});
    co_return true;
}

// Returns false before sorting and saving if Follow() fails.
Task<bool> StarGroup::TakeRecords(List<CompetitionUserRecord> records) {
    if (!co_await Follow(m_Save->CompetitionRankingMatchingUsersList, records)) co_return false;
    m_Save->CompetitionRankingMatchingUsersListSort();
    TheSave().SaveEventData();
    co_return true;
}

Task<bool> StarGroup::TakePrize(List<WinEntry>& won) {
    const int32_t place = Place();
    List<EventItems::Prize> items;
    // A place without a prize needs no request; the ranking then ends with an empty list.
    if (m_Prizes.Find([=](const Prize& prize) { return prize.First == place; })) {
        const auto answer = co_await BriefCalls::Ask(ApiRequest::GetCompetitionRankingReward, m_Save->ID);
        if (!answer) co_return false;
        items = ItemsOf(answer->Reward);
    }
    // Checked after the request, because another call may have given the prize during the wait.
    if (m_Save->Has(Seen::WatchedRewardPopup)) co_return false;
    const Data::UserData::Together together;
    won = EventItems::Give(items, Define::ActionLog::GET_SPOT::CompetitionRankingReward,
                           m_Save->GetActionLogScheduleID(), place);
    // Set before Keep(), together with the granted items, so that a later call stops at the check
    // above.
    m_Save->Set(Seen::WatchedRewardPopup);
    TellEnd(place);
    EventItems::Keep();
    co_return true;
}

void StarGroup::TellEnd(int32_t place) const {
    ActionLog::Send_ranking_end_event({.ranking_id = m_Save->GetActionLogScheduleID(),
                                       .type = RankingType,
                                       .point_num = m_Save->GetUserScore(TheSave().mPlayer->FriendCode),
                                       .rank = place,
                                       .play_total = m_Save->CurrentRankingNormalPlayNum,
                                       .play_total_m = m_Save->CurrentRankingMasterPlayNum,
                                       .play_total_o = m_Save->CurrentRankingOtherPlayNum,
                                       .attend = 1,
                                       ._opponents = ActionLog::GetEventRankingOpponent(m_Save)},
                                      false);
}
