/*
 * Sends the records of a won stage and brings the results back into the save and into WinParamter.
 * Post starts a task for each kind that applies, lets them run side by side and waits for all of
 * them. In contests, the FinishPosts call leaves the server's response in the StageContext; the
 * task then copies the scores into the saved users and, except in the eating contest, reads the
 * player's old and new place from them. The Answer tasks set their own end flags, so that one
 * result can be used before the others are there.
 */
#include "analytics/ActionLogManager.h"
#include "analytics/RankingLogs.h"
#include "core/StringUtils.h"
#include "core/define/ActionLog.h"
#include "core/define/Schedule.h"
#include "core/define/Stage.h"
#include "design/events/EventGrunbelRaceManifest.h"
#include "design/events/ReadManifest.h"
#include "events/ScheduleManager.h"
#include "puzzle/results/EventProgress.h"
#include "puzzle/results/FinishPosts.h"
#include "puzzle/results/FinishRecords.h"
#include "puzzle/results/WinParamter.h"
#include "save/UserData.h"
#include "save/events/EventCoopMonsterBattleESSave.h"
#include "save/events/EventEatingContestSave.h"
#include "save/events/EventGrunbelRaceSave.h"
#include "save/items/Item.h"
#include "save/player/PlayerMasterQuestData.h"
#include "server/ApiRequest.h"
#include "server/records/ContestRecords.h"
#include "server/records/ProfileRecords.h"
#include "session/StageContext.h"

// Updates the player's ranks from the server's responses.
namespace FinishRecords {
namespace {

using namespace Data::User;
using Define::RaceGoalType;
using FinishPosts::Contest;
using Answer = Shared<tavro_App_API::PostCompetitionPuzzleFinishResponse>;

Text MyCode() { return Data::UserData::Instance()->mPlayer->FriendCode; }
Text PlayId() { return ActionLogManager::Instance()->playid; }
int32_t Number(const Text& id) { return StringUtils::TryParse_Int(id, 0); }

// True for players that the game has made up. The server only knows their score.
bool IsMadeUp(const Text& friendId) { return friendId.EndsWith("tk__") || friendId.EndsWith("sa__"); }

template <class User>
void TakeScore(User& user, const tavro_App_API::CompetitionUserRecord& record) {
    // This part is compiled only for user types that have a RirePower, so that types without it
    // can share the function.
    if constexpr (requires { user.RirePower; }) {
        constexpr int32_t PowerOfWin = 3;
        // A made-up player gains 3 whenever the score has risen: a power of 10 becomes 13 if the
        // score goes from 5 to 8, and stays 10 if 5 comes in again. This has to happen before
        // Score is overwritten below.
        if (!IsMadeUp(record.FriendID)) user.RirePower = record.RirePower;
        else if (user.Score < record.Score) user.RirePower += PowerOfWin;
    }
    user.Score = record.Score;
    user.UpdatedAt = record.UpdatedAt;
}

// Records of users who aren't in the list are ignored, and a null answer changes nothing. The
// order of the list stays as it is, so callers that need places must sort it again.
template <class User>
void TakeScores(List<Shared<User>>& users, const Answer& answer) {
    if (!answer) return;
    for (const auto& record : answer->RankingRecords)
        if (const Shared<User>* user = users.Find([&](const auto& user) { return user->FriendID == record.FriendID; }))
            TakeScore(**user, record);
}

// Places start at 1 and follow the order of the list, so it must be sorted first. A player who
// isn't in it gets the value of otherwise.
template <class User>
int32_t PlaceOf(const List<Shared<User>>& users, const Text& friendId, int32_t otherwise) {
    for (int32_t i = 0; i < users.Count(); ++i)
        if (users[i]->FriendID == friendId) return i + 1;
    return otherwise;
}

Define::ActionLog::RankingType TypeOf(const IEventSave& save) { return ActionLog::EventTypeToRankingType(save.Type); }

void SendPoints(const EventRankingSave& save, int32_t points, int32_t score, int32_t attend) {
    ActionLog::Send_ranking_point_event({.ranking_id = Number(save.ID),
                                         .type = TypeOf(save),
                                         .get_num = points,
                                         .point_num = score,
                                         .play_id = PlayId(),
                                         .attend = attend});
}

Task<> AnswerMaster(Shared<WinParamter> win) {
    // The result isn't needed, because rank and score are read from the save whether or not the
    // server has accepted the record.
    co_await FinishPosts::PostMasterQuest();
    const auto quest = Data::UserData::Instance()->mPlayer->MasterQuestSaveData;
    if (const auto own = quest->GetUserData(MyCode())) {
        win->master_ranking_rank_new = own->Rank;
        // own->Score already contains the cups of this win, since QueueMaster added them.
        if (win->mastercup > 0)
            ActionLog::Send_ranking_point_cup({.ranking_id = Number(quest->CurrentMasterQuestVersion),
                                               .attend = quest->MasterQuestCount,
                                               .attend_total = quest->MasterQuestTotalCount,
                                               .e_level = quest->CurrentMasterQuestID + 1,
                                               .get_num = win->mastercup,
                                               .point_num = own->Score,
                                               .play_id = PlayId()});
    }
    win->master_ranking_end_request = true;
}

Task<> AnswerSpRanking(Shared<WinParamter> win) {
    const auto save = ScheduleManager::Instance()->mCurrentSave_SpRanking();
    // A missing save also gives None, so the branch below has to check save as well.
    const bool isAccepted = co_await FinishPosts::PostContest(Contest::SpRanking, save) == FinishPosts::Rest::None;
    if (save && isAccepted) {
        auto& users = save->CompetitionRankingMatchingUsersList;
        // The old place is measured on the same list just before the new scores go in, so that
        // both ranks compare the same players. If the response lifts the player from third to
        // second, the ranks are 3 and 2. Without a response, as with an empty queue, no score
        // changes between the two sorts.
        save->CompetitionRankingMatchingUsersListSort();
        win->sp_ranking_rank_old = PlaceOf(users, MyCode(), win->sp_ranking_rank_old);
        TakeScores(users, GetStageContext().PostSpRankingPuzzleFinishResponse);
        save->CompetitionRankingMatchingUsersListSort();
        win->sp_ranking_rank_new = PlaceOf(users, MyCode(), win->sp_ranking_rank_old);
        Data::UserData::Instance()->SaveEventData();
        // Looked up after TakeScores, so that the reported total contains the server's response. A
        // stage without points isn't reported.
        if (const auto own = save->GetCompetitionRankingMatchingUsers(MyCode()); own && win->sp_ranking_point > 0)
            SendPoints(*save, win->sp_ranking_point, own->Score, 1);
    } else {
        // While the win is still queued, no change of rank may show.
        win->sp_ranking_rank_new = win->sp_ranking_rank_old;
    }
    win->sp_ranking_end_request = true;
}

// The player wins by reaching the target even if others have reached it too, and loses only if
// someone else has and they haven't. With a target of 30 and a rival at 35, a score of 30 gives
// Win and 29 gives Lose. If nobody has 30, the race is still Running. A player alone in the list
// gets ByeWin whatever the score is.
RaceGoalType GoalOf(const EventGrunbelRaceSave& race) {
    const auto schedule = ScheduleManager::Instance()->mCurrentSchedule_GrunbelRace;
    const auto manifest = schedule ? ReadManifest<EventGrunbelRaceManifest>(*schedule) : nullptr;
    if (!manifest) return RaceGoalType::Running;
    const auto& users = race.CompetitionRankingMatchingUsersList;
    if (users.Count() == 1) return RaceGoalType::ByeWin;
    const int32_t target = manifest->GetTargetScore();
    RaceGoalType goal = RaceGoalType::Running;
    // The loop can't end at the first rival who has reached the target, because the player may
    // come later in the list.
    for (const auto& user : users) {
        if (user->Score < target) continue;
        if (user->FriendID == MyCode()) return RaceGoalType::Win;
        goal = RaceGoalType::Lose;
    }
    return goal;
}

// Takes the same steps as AnswerSpRanking, with the race's own sort, and then decides how the race
// stands.
Task<> AnswerRace(Shared<WinParamter> win) {
    const auto save = ScheduleManager::Instance()->mCurrentSave_GrunbelRace();
    const bool isAccepted = co_await FinishPosts::PostContest(Contest::GrunbelRace, save) == FinishPosts::Rest::None;
    if (save && isAccepted) {
        auto& users = save->CompetitionRankingMatchingUsersList;
        save->GrunbelRaceMatchingUsersListSort(MyCode());
        win->grunbelrace_rank_old = PlaceOf(users, MyCode(), win->grunbelrace_rank_old);
        TakeScores(users, GetStageContext().PostGrunbelRacePuzzleFinishResponse);
        save->GrunbelRaceMatchingUsersListSort(MyCode());
        win->grunbelrace_rank_new = PlaceOf(users, MyCode(), win->grunbelrace_rank_old);
        Data::UserData::Instance()->SaveEventData();
        if (const auto own = save->GetCompetitionRankingMatchingUsers(MyCode()); own && win->grunbelrace_point > 0)
            SendPoints(*save, win->grunbelrace_point, own->Score, save->RankingCount);
    } else {
        win->grunbelrace_rank_new = win->grunbelrace_rank_old;
    }
    // Done even if the win wasn't accepted, with the scores saved so far. Without a save, the
    // Running that Queue has set remains.
    if (save) win->grunbelrace_goal_type = GoalOf(*save);
    win->grunbelrace_end_request = true;
}

// There are no places to compare here. The scores are taken over before the totals are read for
// analytics, so both the player's and the team's number contain the response.
Task<> AnswerContest(Shared<WinParamter> win) {
    const auto save = ScheduleManager::Instance()->mCurrentSave_EatingContest();
    const bool isAccepted = co_await FinishPosts::PostContest(Contest::EatingContest, save) == FinishPosts::Rest::None;
    if (save && isAccepted) {
        TakeScores(save->EatingContestUsers, GetStageContext().PostEationgContestPuzzleFinishResponse);
        Data::UserData::Instance()->SaveEventData();
        if (win->eating_point > 0)
            ActionLog::Send_ranking_point_eating({.ranking_id = Number(save->ID),
                                                  .type = TypeOf(*save),
                                                  .get_num = win->eating_point,
                                                  .point_num = save->GetUserScore(MyCode()),
                                                  .point_num_team = save->GetTeamScore()[0],
                                                  .boost = GetStageContext().IsBoostingEatingContest,
                                                  .play_id = PlayId()});
    }
    win->Is_eating_contest_end_request = true;
}

} // namespace

Task<> Post(Shared<WinParamter> win) {
    const StageContext& stage = GetStageContext();
    // Sends the number of shards owned, not the gain, so a later call makes up for one that
    // failed. That is why no handlers are needed.
    if (win->crystal_shards > 0)
        tavro_App_API::ApiRequest::PutExtraItem(
            {.Amount = Data::UserData::Instance()->mItem->GetItemNum(Define::Item::Id::CrystalShard),
             .ItemID = static_cast<int32_t>(Define::Item::Id::CrystalShard)},
            {}, {}, {.Mute = true});
    std::vector<StartedTask<void>> running;
    if (stage.IsMasterQuestStage) running.push_back(StartProcessTask(AnswerMaster(win)));
    // The save is passed as a parameter, because a coroutine copies its parameters but not the
    // captures of its lambda. The lambda is a temporary, so a captured save would be gone once the
    // task resumes.
    if (const auto battle = EventProgress::Battle())
        running.push_back(StartProcessTask(
            [](Shared<EventCoopMonsterBattleESSave> save) -> Task<> { co_await FinishPosts::PostRaid(save); }(battle)));
    if (stage.PuzzleSPRankingValidStage) running.push_back(StartProcessTask(AnswerSpRanking(win)));
    if (stage.PuzzleGrunbelRaceValidStage) running.push_back(StartProcessTask(AnswerRace(win)));
    if (stage.IsPuzzleEatingContestValidStage) running.push_back(StartProcessTask(AnswerContest(win)));
    // Since the tasks are already running, waiting for them in turn takes only as long as the
    // slowest one.
    for (const StartedTask<void>& task : running) co_await Until([&] { return !task.IsRunning(); });
    // The dialog must continue even if one of the requests has failed.
    win->master_ranking_end_request = win->sp_ranking_end_request = win->grunbelrace_end_request =
        win->Is_eating_contest_end_request = true;
}

} // namespace FinishRecords
