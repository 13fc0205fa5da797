/*
 * Keeps the teams of a contest in the save, brings them up to date from the server and gives out
 * the prizes. Match or ChoosePartner fetch entrants, Meet saves them with their places, and
 * Introduce completes their data. Refresh sends the player's pending wins, then takes over scores
 * and prizes; TakePrizes needs those prizes, so it can only succeed after a Refresh that did.
 * Flags in the save record which steps are done.
 */
#include "events/eating/EatingTeams.h"

#include "analytics/RankingLogs.h"
#include "core/define/ActionLog.h"
#include "events/frame/EventItems.h"
#include "events/frame/Rivals.h"
#include "puzzle/results/FinishPosts.h"
#include "save/UserData.h"
#include "save/events/EventEatingContestSave.h"
#include "save/player/Player.h"
#include "server/ApiRequest.h"
#include "server/ConnectingPanel.h"
#include "ui/missions/AchievementManager.h"

using namespace tavro_App_API;
using Define::ActionLog::GET_SPOT;
using Seen = Data::User::IEventSave::FlagBit;
using Entrant = Data::User::EventEatingContestSave::EatingContestUser;

namespace {

constexpr auto Type = Define::ActionLog::RankingType::EatingContest;

Data::UserData& TheSave() { return *Data::UserData::Instance(); }
const Text& Me() { return TheSave().mPlayer->FriendCode; }

} // namespace

// The ID is captured by value, because the refusal arrives after this function has returned.
static Rivals::Refused TellsRefusal(int32_t contest) {
    return [contest](const Text& why, int32_t) {
        ActionLog::Send_ranking_failure_event({.ranking_id = contest, .type = Type, .result = why});
    };
}

Task<EatingTeams::Entrants> EatingTeams::Match() {
    const PostCompetitionRankingMatchingRequest request{.RankingID = m_Save->ID};
    co_return Taken(co_await Rivals::Match(ApiRequest::PostCompetitionEatingRankingMatching, request,
                                           TellsRefusal(m_Save->GetActionLogScheduleID())));
}

Task<EatingTeams::Entrants> EatingTeams::ChoosePartner(Text friendId) {
    const PutCompetitionRankingMatchingPartnerRequest request{.FriendID = friendId, .RankingID = m_Save->ID};
    co_return Taken(co_await Rivals::Match(ApiRequest::PutCompetitionEatingRankingMatchingPartner, request,
                                           TellsRefusal(m_Save->GetActionLogScheduleID())));
}

EatingTeams::Entrants EatingTeams::Taken(const Shared<PostCompetitionRankingMatchingResponse>& answer) {
    // An empty list tells the caller that there was no match. The score limit then stays as it
    // was.
    if (!answer || answer->CompetitionRankingMatchingUsers.IsEmpty()) return {};
    m_MostInStage = answer->ScoreUpperLimit;
    auto entrants = Entrants::Empty();
    // Two passes put the player first and leave the others in the server's order, because Meet
    // gives out the places by this order. For example, B, player, C, D becomes player, B, C, D,
    // which makes B the partner.
    for (const bool isMine : {true, false})
        for (const auto& each : answer->CompetitionRankingMatchingUsers)
            if ((each.FriendID == Me()) == isMine) entrants.Add(each);
    return entrants;
}

void EatingTeams::Meet(const Entrants& entrants) const {
    m_Save->EatingContestUsers = Rivals::Meet<Entrant>(entrants);
    int32_t place = 0;
    // The position in the list becomes the place: 0 is the player, 1 the partner, and the rivals
    // follow. Avatars, tables and TellEnd all rely on these numbers.
    for (const Shared<Entrant>& user : m_Save->EatingContestUsers) user->GroupID = place++;
    // Without a limit from the server, the saved one stays.
    if (m_MostInStage > 0) m_Save->ScoreUpperLimit = m_MostInStage;
    m_Save->Set(Seen::MatchingComplete);
    TheSave().SaveEventData();
}

Task<> EatingTeams::Introduce() const {
    co_await Rivals(m_Save->EatingContestUsers).Introduce();
    // Entrants that KindOf doesn't count as players get an invented power. TakeRecords replaces it
    // once the server sends one above 0.
    for (const Shared<Entrant>& user : m_Save->EatingContestUsers)
        if (Rivals::KindOf(user->FriendID) != Rivals::Player) user->RirePower = Rivals::InventPower(Rivals::Self);
    m_Save->Set(Seen::MatchingDataSet);
    TheSave().SaveEventData();
    ActionLog::Send_ranking_attend_eating({.ranking_id = m_Save->GetActionLogScheduleID(),
                                           .type = Type,
                                           .start_time = m_Save->ValidAt,
                                           .end_time = m_Save->InValidAt});
    ActionLog::SendStack();
}

Task<bool> EatingTeams::Refresh() {
    const ConnectingPanel::Held sign(false); // appears if the request takes long
    m_Save->NoteWins(m_Save->EatingContestUsers, Me());
    // Reports pending wins first.
    const auto rest = co_await FinishPosts::PostContest(FinishPosts::Contest::EatingContest, m_Save);
    // With the contest's time used up, the scores would count as final although these wins may be
    // missing, so the refresh fails. While time is left it goes on, as a later refresh can still
    // bring them.
    if (rest == FinishPosts::Rest::Unheard && m_Save->GetInvalidRemainTime() < 1) co_return false;
    const auto answer = co_await BriefCalls::Ask(ApiRequest::GetCompetitionRanking, m_Save->ID);
    if (!answer) co_return false;
    // TakePrizes refuses until at least two sets are here.
    m_Prizes = answer->CompetitionRankingRewards;
    TakeRecords(answer->RankingRecords);
    co_return true;
}

// Merges the records into the saved entrants by FriendID. An entrant without a record keeps the
// old values, and a score can only rise: 800 in the save and 500 in the record leave 800.
void EatingTeams::TakeRecords(const List<CompetitionUserRecord>& records) const {
    for (const Shared<Entrant>& user : m_Save->EatingContestUsers) {
        if (user->FriendID == Me()) user->Name = TheSave().mPlayer->UserName; // the player may have changed the name
        const auto* record = records.Find([&](const auto& each) { return each.FriendID == user->FriendID; });
        if (!record) continue;
        // A power of 0 in the record doesn't overwrite the known one.
        if (record->RirePower > 0) user->RirePower = record->RirePower;
        user->Score = std::max(user->Score, record->Score); // a partner who deletes their account takes nothing away
        user->UpdatedAt = record->UpdatedAt;
    }
    TheSave().SaveEventData();
}

bool EatingTeams::IsAhead() const {
    const auto [own, rivals] = m_Save->GetTeamScore();
    // A tie counts as a win for the player's team. TellEnd compares in the same way for its rank,
    // so the two must change together.
    return own >= rivals;
}

bool EatingTeams::TakePrizes(List<WinEntry>& won) {
    enum Row { Won, Lost, BestEater };
    // Both the winners' and the losers' set must be there, as either may be needed below. The
    // flag, set near the end, keeps a second call from giving the prizes again.
    if (m_Prizes.Count() <= Lost || m_Save->Has(Seen::WatchedRewardPopup)) return false;
    const Data::UserData::Together together;
    // Gives one set of prizes and adds the entries to won with their reason, so that the screen
    // can show them later.
    const auto give = [&](int32_t row, GET_SPOT source, WinEntry::Mark why) {
        List<EventItems::Prize> prizes;
        for (const CompetitionItemSet& item : m_Prizes[row].ItemSet) prizes.Add({item.ItemID, item.ItemNum});
        for (WinEntry& item : EventItems::Give(prizes, source, m_Save->GetActionLogScheduleID())) {
            item.Why = why;
            won.Add(item);
        }
    };
    give(IsAhead() ? Won : Lost, GET_SPOT::CompetitionRankingReward, WinEntry::Mark::None);
    // This comes on top of the team's prize, and the player can be the best eater of a losing team
    // too.
    if (const auto best = m_Save->GetWvpUser(); best && best->FriendID == Me()) {
        // Stays inside the list if there are only two sets: the smaller of 2 and 1 is 1.
        give(std::min<int32_t>(BestEater, m_Prizes.Count() - 1), GET_SPOT::EatingContestMvpReward,
             WinEntry::Mark::BestEater);
        constexpr auto Best = static_cast<int32_t>(AchievementManager::eConditionTypeInApp::EATING_CONTEST_MVP);
        // Without a manager only the achievement is left out; the prizes don't depend on it.
        if (const Ref<AchievementManager> achievements = AchievementManager::Instance())
            achievements->SetProgress(Best, achievements->GetProgress(Best) + 1, true);
    }
    m_Save->SetRankEatingContest();
    // From here on, TakePrizes returns false for this contest.
    m_Save->Set(Seen::WatchedRewardPopup);
    TellEnd();
    EventItems::Keep();
    return true;
}

void EatingTeams::TellEnd() const {
    // These are the same team sums that IsAhead compares, so the logged rank agrees with the
    // prize: 1 for a lead or a tie, otherwise 2.
    const auto [own, rivals] = m_Save->GetTeamScore();
    auto allies = List<Shared<Entrant>>::Empty(), opponents = List<Shared<Entrant>>::Empty();
    for (const Shared<Entrant>& user : m_Save->EatingContestUsers)
        if (user->GroupID > 0) (user->GroupID == 1 ? allies : opponents).Add(user);
    ActionLog::Send_ranking_end_eating({.ranking_id = m_Save->GetActionLogScheduleID(),
                                        .type = Type,
                                        .point_num = m_Save->GetUserScore(Me()),
                                        .point_num_team = own,
                                        .point_num_opponents = rivals,
                                        .rank = own >= rivals ? 1 : 2,
                                        .rank_personal = 0, // the player's place among the four
                                        .play_total = m_Save->CurrentRankingNormalPlayNum,
                                        .play_total_m = m_Save->CurrentRankingMasterPlayNum,
                                        .play_total_o = m_Save->CurrentRankingOtherPlayNum,
                                        ._allys = ActionLog::GetEatingOpponentsRanking(allies),
                                        ._opponents = ActionLog::GetEatingOpponentsRanking(opponents)},
                                       false);
}
