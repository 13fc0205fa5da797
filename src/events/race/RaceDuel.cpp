/*
 * Keeps the rules of a race and its progress in the event's save. Match finds a rival, Refresh
 * fetches scores and prizes, and Finish closes the race and grants the prize. The save holds the
 * lasting state; player, rival, target and result are derived from it by Recall, which has to
 * follow each change to the racers. Progress flags in the save let an interrupted match go on
 * where it stopped.
 */
#include "events/race/RaceDuel.h"

#include "analytics/RankingLogs.h"
#include "core/DateTimeUtil.h"
#include "core/define/ActionLog.h"
#include "design/events/EventGrunbelRaceManifest.h"
#include "design/events/ReadManifest.h"
#include "events/ScheduleManager.h"
#include "events/frame/EventItems.h"
#include "events/frame/Rivals.h"
#include "puzzle/results/FinishPosts.h"
#include "save/UserData.h"
#include "save/player/Player.h"
#include "server/ApiRequest.h"
#include "server/ConnectingPanel.h"
#include "server/records/ContestRecords.h"
#include "ui/missions/AchievementManager.h"

using namespace tavro_App_API;
using Seen = Data::User::IEventSave::FlagBit;

namespace {

constexpr auto RankingType = Define::ActionLog::RankingType::GrunbelRace;
constexpr int32_t NoPlace = -1; // for a race without a winner

Data::UserData& TheSave() { return *Data::UserData::Instance(); }
const Text& MyCode() { return TheSave().mPlayer->FriendCode; }

// The player has used up the races of this day.
bool IsDailyLimit(int32_t error) { return error == 46 || error == 47; }

int32_t TargetNow() {
    const auto schedule = ScheduleManager::Instance()->mCurrentSchedule_GrunbelRace;
    const auto manifest = schedule ? ReadManifest<EventGrunbelRaceManifest>(*schedule) : nullptr;
    // A target of 0 means that none is known; Judge then lets nobody reach the goal.
    return manifest ? manifest->GetTargetScore() : 0;
}

} // namespace

RaceDuel::RaceDuel(Shared<Data::User::EventGrunbelRaceSave> save) : m_Save(std::move(save)) { Recall(); }

void RaceDuel::Recall() {
    m_Save->GrunbelRaceMatchingUsersListSort(MyCode());
    // Cleared first, so that a rival who has been removed from the list doesn't remain here.
    m_Player = m_Rival = nullptr;
    for (const Shared<Racer>& racer : m_Save->CompetitionRankingMatchingUsersList)
        (racer->FriendID == MyCode() ? m_Player : m_Rival) = racer;
    m_Target = TargetNow();
    // Judge reads both racers and the target, so it comes last.
    m_Result = Judge();
}

Task<bool> RaceDuel::Match() {
    // Each step is skipped once its flag is saved. If the introduction was interrupted, the next
    // call keeps the rival already found and only introduces them again.
    if (!m_Save->Has(Seen::MatchingComplete)) {
        if (m_Save->IsDayMachingLimit()) {
            // The noted limit may have expired. While it holds, no request is sent.
            if (!m_Save->CheckDayMachingLimit()) co_return false;
            TheSave().SaveEventData();
        }
        // Each refusal is logged, but only the codes for the daily limit note the time that blocks
        // further requests.
        const auto refused = [save = m_Save](const Text& why, int32_t code) {
            ActionLog::Send_ranking_failure_event(
                {.ranking_id = save->GetActionLogScheduleID(), .type = RankingType, .result = why});
            if (!IsDailyLimit(code)) return;
            save->SetDayMachingLimit(DateTimeUtil::Now());
            TheSave().SaveEventData();
        };
        const PostCompetitionRankingMatchingRequest request{.RankingID = m_Save->ID};
        const auto found = co_await Rivals::Match(ApiRequest::PostCompetitionRaceRankingMatching, request, refused);
        // Nothing has been stored yet, so a later call can try again.
        if (!found || found->CompetitionRankingMatchingUsers.IsEmpty()) co_return false;
        m_Save->CompetitionRankingMatchingUsersList = Rivals::Meet<Racer>(found->CompetitionRankingMatchingUsers);
        m_Save->RankingCount = found->RankingCount;
        m_Save->SetDayMachingLimit({});
        // Set after the racers are stored and saved together with them; the flag promises that the
        // list is filled.
        m_Save->Set(Seen::MatchingComplete);
        TheSave().SaveEventData();
    }
    if (!m_Save->Has(Seen::MatchingDataSet)) co_await Introduce();
    Recall();
    co_return true;
}

Task<> RaceDuel::Introduce() const {
    const Rivals rivals(m_Save->CompetitionRankingMatchingUsersList);
    co_await rivals.Introduce();
    rivals.TellStart(*m_Save, RankingType, m_Save->RankingCount);
    // Follows the introduction, so one that is broken off will be shown again.
    m_Save->Set(Seen::MatchingDataSet);
    TheSave().SaveEventData();
}

Task<bool> RaceDuel::Refresh() {
    const ConnectingPanel::Held sign(false); // appears if the request takes long
    m_Save->NoteWins(m_Save->CompetitionRankingMatchingUsersList, MyCode());
    // Reports pending wins first. Later they would count for the next race.
    const auto rest = co_await FinishPosts::PostContest(FinishPosts::Contest::GrunbelRace, m_Save);
    // As long as the server hasn't heard of the pending wins, its scores would be too low to judge
    // by.
    if (rest == FinishPosts::Rest::Unheard) co_return false;
    const auto answer = co_await BriefCalls::Ask(ApiRequest::GetCompetitionRaceRanking, m_Save->ID);
    if (!answer || !TakeRecords(answer->RankingRecords)) co_return false;
    m_Prizes = answer->CompetitionRankingRewards;
    m_Save->RankingCount = answer->RankingCount;
    Recall();
    TheSave().SaveEventData();
    co_return true;
}

// Updates the scores. A rival who isn't in the records has left the race. Records without the player don't belong to
// this race.
bool RaceDuel::TakeRecords(const List<CompetitionUserRecord>& records) {
    // A reference to the save's own list, so the changes below go directly into the save.
    auto& racers = m_Save->CompetitionRankingMatchingUsersList;
    const auto recordOf = [&](const Text& id) {
        return records.Find([&](const CompetitionUserRecord& each) { return each.FriendID == id; });
    };
    // Checked before anything is changed, so a refusal leaves the racers as they were.
    if (!recordOf(MyCode()) || !m_Save->GetCompetitionRankingMatchingUsers(MyCode())) return false;
    racers.RemoveIf([&](const Shared<Racer>& racer) { return !recordOf(racer->FriendID); });
    for (const Shared<Racer>& racer : racers) {
        // The removal above guarantees a record for each racer who is left; without it this could
        // dereference null.
        const CompetitionUserRecord& record = *recordOf(racer->FriendID);
        racer->Score = record.Score;
        racer->UpdatedAt = record.UpdatedAt;
    }
    return true;
}

// If both have reached the target, the player wins.
RaceDuel::Goal RaceDuel::Judge() const {
    const auto isThere = [this](const Shared<Racer>& racer) {
        return m_Target > 0 && racer && racer->Score >= m_Target;
    };
    // Tested before the missing rival: when the time is up and nobody has reached the goal, even a
    // player without a rival gets no win.
    if (!isThere(m_Player) && !isThere(m_Rival) && m_Save->GetInvalidRemainTime() < 1) return Goal::Draw;
    // Without a rival the player wins with any score, as long as the case above doesn't apply.
    if (!m_Rival) return Goal::ByeWin;
    return isThere(m_Player) ? Goal::Win : isThere(m_Rival) ? Goal::Lose : Goal::Running;
}

int32_t RaceDuel::RivalScore() const {
    if (!m_Rival) return 0;
    // Limits the score to the target, and to one less if the player has won, so that the rival
    // doesn't seem to be level with the winner. With a target of 100, a rival with 120 points
    // shows 100 after the player's defeat but 99 after the player's win.
    return m_Target > 0 ? std::min(m_Rival->Score, m_Target - (m_Result == Goal::Win)) : m_Rival->Score;
}

float RaceDuel::Lead() const {
    // With 30 points against 80 and a target of 100 this gives -0.5: the player is half the way
    // behind.
    return m_Target > 0 ? static_cast<float>(Score() - RivalScore()) / static_cast<float>(m_Target) : 0;
}

Task<bool> RaceDuel::Finish(List<WinEntry>& won) {
    if (m_Result != Goal::Draw) {
        const PostCompetitionRankingFinishRequest request{.RankingID = m_Save->ID};
        // A draw isn't reported. If the request fails, nothing has been granted or changed yet, so
        // the race can be finished later.
        if (!co_await ApiRequest::PutCompetitionRaceRankingFinish.Ask(request, {.ShowConnect = true})) co_return false;
    }
    if (!m_Save->Has(Seen::MatchingComplete)) co_return false; // the race is already finished
    const Data::UserData::Together together;
    // A draw gets -1, which matches no rank counted from 1, so the list of prizes stays empty.
    const int32_t place = m_Result == Goal::Draw ? NoPlace : HasWon() ? 1 : 2;
    List<EventItems::Prize> prizes;
    for (const CompetitionRankingRewards& each : m_Prizes)
        for (const CompetitionItemSet& item : each.ItemSet)
            if (each.Rank == place) prizes.Add({item.ItemID, item.ItemNum});
    won = EventItems::Give(prizes, Define::ActionLog::GET_SPOT::CompetitionRankingReward,
                           m_Save->GetActionLogScheduleID(), place);
    constexpr auto Wins = static_cast<int32_t>(AchievementManager::eConditionTypeInApp::GRUNBEL_RACE_WIN);
    const Ref<AchievementManager> achievements = AchievementManager::Instance();
    if (HasWon() && achievements) achievements->SetProgress(Wins, achievements->GetProgress(Wins) + 1, true);
    // Tell reads the opponents and the numbers of plays from the save, so it has to come before
    // RaceFinish ends the race there.
    Tell(place);
    m_Save->RaceFinish();
    EventItems::Keep();
    co_return true;
}

void RaceDuel::Tell(int32_t place) const {
    ActionLog::Send_ranking_end_event({.ranking_id = m_Save->GetActionLogScheduleID(),
                                       .type = RankingType,
                                       .point_num = Score(),
                                       .rank = place,
                                       .play_total = m_Save->CurrentRankingNormalPlayNum,
                                       .play_total_m = m_Save->CurrentRankingMasterPlayNum,
                                       .play_total_o = m_Save->CurrentRankingOtherPlayNum,
                                       .attend = m_Save->RankingCount,
                                       ._opponents = ActionLog::GetEventRankingOpponent(m_Save, place)},
                                      place == NoPlace);
}
