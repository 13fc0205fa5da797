/*
 * Keeps the player's group for the master ranking in step with the server, working directly on the
 * term in the player's save. Match stores the rivals and the times, Refresh reports pending wins
 * before it fetches scores, and TakePrize turns the final place into items. Flags in the term
 * record which of these steps are done, so an interrupted start resumes where it stopped and a
 * prize is granted once. Places follow from the order of the member list, which is why it is
 * sorted after each change of the scores.
 */
#include "events/ranking/MasterGroup.h"

#include "analytics/RankingLogs.h"
#include "core/DateTimeUtil.h"
#include "core/StringUtils.h"
#include "core/define/ActionLog.h"
#include "core/define/Item.h"
#include "design/DesignTables.h"
#include "design/companions/VisitMyMewkinData.h"
#include "design/events/MasterQuestRankingRewardData.h"
#include "design/events/MasterQuestRankingRewardGroupData.h"
#include "events/frame/Rivals.h"
#include "puzzle/results/FinishPosts.h"
#include "save/UserData.h"
#include "save/items/Item.h"
#include "save/player/PlayerMasterQuestData.h"
#include "server/ApiRequest.h"
#include "server/ConnectingPanel.h"
#include "server/records/ContestRecords.h"
#include "server/records/ProfileRecords.h"

using namespace tavro_App_API;
using enum Data::User::Player::MasterQuestData::FlagBit;
using User = Data::User::Player::MasterRankingMatchingUser;

namespace {

Data::UserData& TheSave() { return *Data::UserData::Instance(); }

// Relies on the ribbons having consecutive item IDs; both ends of the range count.
bool IsRibbon(int32_t item) {
    using Define::Item::Id;
    return static_cast<int32_t>(Id::EventLimitedItem_MasterRank_001) <= item &&
           item <= static_cast<int32_t>(Id::EventLimitedItem_MasterRank_003);
}

// Joins two design tables: the first maps the reward group to ranges of places, the second maps
// each range to its items. The list stays empty if a table or the reward group is missing, while a
// range without an item group is kept with no items.
List<RankingGroup::Prize> PrizesOf(int32_t rewardGroup) {
    List<RankingGroup::Prize> prizes;
    const auto& rewards = GetTables().MasterQuestRankingRewardMasterData;
    const auto& groups = GetTables().MasterQuestRankingRewardGroupMasterData;
    const auto reward = rewards && groups ? rewards->GetDataFromDict(rewardGroup) : nullptr;
    if (!reward) return prizes;
    for (const auto& places : reward->datalist) {
        RankingGroup::Prize prize{places->rankstartid, places->rankendid, {}};
        if (const auto group = groups->GetDataFromDict(places->rewardgroupid))
            for (const auto& item : group->itemlist) // ribbons are unique
                prize.Items.Add({item->itemid, IsRibbon(item->itemid) ? 1 : item->num});
        prizes.Add(prize);
    }
    return prizes;
}

// Tells the server about the ribbon, since other players see it beside the name.
void TellRibbon(const List<WinEntry>& won) {
    // Needs the items to be granted already, because the deadline comes from the player's item
    // save, where the last entry is used.
    for (const WinEntry& item : won)
        if (IsRibbon(item.ItemId))
            ApiRequest::PutMasterRankingRibbon(
                {.MasterRankingRibbonID = item.ItemId,
                 .MasterRankingRibbonLimitedAt = TheSave().mItem->GetDeadlineList(item.ItemId).Last()},
                {}, {}, {.Mute = true});
}

// The version is stored as text, but the logs and the granting of items take a number.
int32_t Number(const Data::User::Player::MasterQuestData& term) {
    return StringUtils::TryParse_Int(term.CurrentMasterQuestVersion, 0);
}

} // namespace

MasterGroup::MasterGroup() : m_Term(TheSave().mPlayer->MasterQuestSaveData), m_Prizes(PrizesOf(m_Term->RewardGroup)) {}

// Builds a new list on each call, but its entries point to the members in the save. A change to a
// member, such as the score that NoteWins raises, therefore reaches the save, while a change to
// the list itself doesn't.
List<Shared<RankingGroup::Member>> MasterGroup::Members() const {
    List<Shared<Member>> members;
    for (const Shared<User>& user : m_Term->MasterRankingMatchingUserList) members.Add(user);
    return members;
}

// Works in two steps with a flag for each, so that a call after an interruption skips the matching
// if it was done and goes on with the introduction.
Task<bool> MasterGroup::Match() {
    if (!m_Term->IsOn(MatchingComplete)) {
        const auto tell = [ranking = Number(*m_Term)](const Text& why, int32_t) {
            ActionLog::Send_ranking_failure_cup({.ranking_id = ranking, .result = why});
        };
        const PostMasterRankingMatchingRequest request{.MasterRankingCount = m_Term->MasterQuestCount,
                                                       .MasterRankingID = m_Term->CurrentMasterQuestVersion};
        const auto answer = co_await Rivals::Match(ApiRequest::PostMasterRankingMatching, request, tell);
        // Nothing has been written to the term yet, so the next call can ask the server again.
        if (!answer || answer->MasterRankingMatchingUsers.IsEmpty()) co_return false;
        m_Term->ValidAt = answer->ValidAt;
        m_Term->InvalidAt = answer->InvalidAt;
        m_Term->BufferedAt = answer->BufferedAt;
        m_Term->MasterRankingMatchingUserList = Rivals::Meet<User>(answer->MasterRankingMatchingUsers);
        m_Term->MasterRankingMatchingUserListSort(); // also numbers the places
        // Set after the times and rivals are in place, and saved together with them; otherwise a
        // save could claim a matching that has no members.
        m_Term->Set(MatchingComplete, true);
        TheSave().SavePlayerData();
        ActionLog::Send_ranking_attend_cup({.ranking_id = Number(*m_Term),
                                            .attend = m_Term->MasterQuestCount,
                                            .attend_total = m_Term->MasterQuestTotalCount,
                                            .e_level = m_Term->CurrentMasterQuestID + 1,
                                            .user_num = answer->MasterRankingMatchingUsers.Count(),
                                            .start_time = m_Term->ValidAt,
                                            .end_time = m_Term->InvalidAt});
    }
    if (!m_Term->IsOn(MatchingDataSet)) co_await Introduce();
    co_return true;
}

// Completes the rivals, who are shared with the save. The flag follows the wait, so an
// introduction that is cut short is repeated by the next Match.
Task<> MasterGroup::Introduce() const {
    const Rivals rivals(m_Term->MasterRankingMatchingUserList);
    co_await rivals.Introduce();
    m_Term->Set(MatchingDataSet, true);
    TheSave().SavePlayerData();
}

// The order matters: the local score is raised first, then pending wins are posted, and then the
// scores are fetched, so that they can include these wins.
Task<bool> MasterGroup::Refresh() {
    const ConnectingPanel::Held sign(false); // appears if the request takes long
    NoteWins(m_Term->HasScored(TheSave().mPlayer->FriendCode));
    const auto rest = co_await FinishPosts::PostMasterQuest();
    // Before the end, unreported wins don't prevent the display of the current scores. Once the
    // result is due, they could still change the final place, so the refresh fails and can be
    // repeated.
    if (rest == FinishPosts::Rest::Unheard && IsResultDue()) co_return false; // the pending wins count, too
    const auto answer = co_await BriefCalls::Ask(ApiRequest::GetMasterRanking, m_Term->CurrentMasterQuestVersion,
                                                 m_Term->MasterQuestCount);
    // An answer without records counts as a failure too, and leaves the members and the time of
    // the last request as they were.
    if (!answer || !co_await Follow(m_Term->MasterRankingMatchingUserList, answer->RankingRecords)) co_return false;
    m_Term->GetMasterRankingRequestLastTime = DateTimeUtil::NowSeconds();
    // Place() counts positions in this list, so the new scores have no effect on the place until
    // it is sorted.
    m_Term->MasterRankingMatchingUserListSort();
    TheSave().SavePlayerData();
    co_return true;
}

// The result is due from the second after InvalidAt up to and including BufferedAt. With 1000 and
// 1600, it is due at 1001 and at 1600, but not at 1000 or 1601. The player must also have been
// introduced to the group and not have taken the prize.
bool MasterGroup::IsResultDue() const {
    const int64_t now = DateTimeUtil::NowSeconds();
    return m_Term->IsOn(MatchingDataSet) && !m_Term->IsOn(WatchedRewardPopup) && now > m_Term->InvalidAt &&
           now <= m_Term->BufferedAt;
}

// Relies on a preceding Refresh for the final order. Nothing is awaited between the check of the
// flag and its setting, so a second call can't slip in and grant the prize again.
Task<bool> MasterGroup::TakePrize(List<WinEntry>& won) {
    if (m_Term->IsOn(WatchedRewardPopup)) co_return false;
    const int32_t place = Place();
    // Both ends belong to the range: place 7 gets the prize for places 4 to 10. Null if no range
    // contains the place.
    const Prize* prize = m_Prizes.Find([=](const Prize& each) { return each.First <= place && place <= each.Last; });
    const Data::UserData::Together together;
    if (prize)
        won = EventItems::Give(prize->Items, Define::ActionLog::GET_SPOT::EndContentsRankingReward, Number(*m_Term),
                               place);
    // Also set if the place has no prize, since the ranking is finished for the player either way
    // and IsResultDue must become false.
    m_Term->Set(WatchedRewardPopup, true);
    TellRibbon(won);
    // A player who isn't in the group has place 0, and no final place to log.
    if (place > 0) TellEnd(place);
    EventItems::Keep();
    co_return true;
}

// Levels are logged from 1 on, while the quest ID in the save is one less: ID 4 is logged as level
// 5.
void MasterGroup::TellEnd(int32_t place) const {
    ActionLog::Send_ranking_end_cup({.ranking_id = Number(*m_Term),
                                     .attend = m_Term->MasterQuestCount,
                                     .attend_total = m_Term->MasterQuestTotalCount,
                                     .point_num = m_Term->GetUserScore(TheSave().mPlayer->FriendCode),
                                     .rank = place,
                                     .play_total = m_Term->CurrentRankingNormalPlayNum,
                                     .play_total_m = m_Term->CurrentRankingMasterPlayNum,
                                     .play_total_o = m_Term->CurrentRankingOtherPlayNum,
                                     .e_level = m_Term->CurrentMasterQuestID + 1,
                                     ._opponents = ActionLog::GetMasterRankingOpponent()},
                                    false);
}
