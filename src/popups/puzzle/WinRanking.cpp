/*
 * Plays the ranking gains of a won stage one after the other on a single board. Perform waits for
 * the server's answers, lets FindStandings turn the win and the saved events into Standing
 * records, and hands each one to Count. Count fills the board with the old places, awaits
 * ScoreCountup and then reveals the new place. The standings share the same labels, so each Count
 * has to finish before the next one starts.
 */
#include "popups/puzzle/WinRanking.h"

#include "assets/AddressableKeyEnum.h"
#include "assets/LocalizeManager.h"
#include "assets/SoundManager.h"
#include "characters/PortraitStudio.h"
#include "design/companions/VisitMyMewkinData.h"
#include "design/events/EventGrunbelRaceManifest.h"
#include "design/events/ReadManifest.h"
#include "engine/frame/Time.h"
#include "engine/text/Format.h"
#include "engine/tween/TransformTweens.h"
#include "engine/ui/Label.h"
#include "engine/ui/RawImage.h"
#include "events/ScheduleManager.h"
#include "puzzle/results/WinParamter.h"
#include "save/UserData.h"
#include "save/events/EventEatingContestSave.h"
#include "save/events/EventGrunbelRaceSave.h"
#include "save/player/Player.h"
#include "server/records/ContestRecords.h"
#include "session/ServiceState.h"
#include "session/StageContext.h"

DESCRIBE(WinRanking::Runner, FIELD(Face), FIELD(First), FIELD(Second));
COMPONENT(WinRanking, FIELD(Board), FIELD(RankUp), FIELD(Race), FIELD(Portraits), FIELD(Runners), FIELD(Title),
          FIELD(TotalPoint), FIELD(GetPoint), FIELD(RivalPoint), FIELD(RankOld), FIELD(RankNew));

namespace {

constexpr float TickSeconds = 0.12f, ShareOfTick = 0.12f, SecondsAfter = 0.8f;

// Returns 0 if there is no race schedule or manifest. Reached then leaves out the target, and the
// rival's score isn't limited.
int32_t TargetOfRace() {
    const auto schedule = ScheduleManager::Instance()->mCurrentSchedule_GrunbelRace;
    const auto manifest = schedule ? ReadManifest<EventGrunbelRaceManifest>(*schedule) : nullptr;
    return manifest ? manifest->GetTargetScore() : 0;
}

// Returns the score, followed by the target if it is a race.
Text Reached(int32_t score, int32_t target) {
    return target > 0 ? Format("{0}<size=60%>／{1}</size>", score, target) : ToText(score);
}

} // namespace

// The order of the blocks is the order on screen. Each ranking needs a stage that counts for it, a
// server response and a save, so one whose response is still missing is left out.
List<WinRanking::Standing> WinRanking::FindStandings(const WinParamter& win) const {
    List<Standing> found = List<Standing>::Empty();
    const StageContext& stage = GetStageContext();
    if (GetService().OfflineMode) return found;
    const ScheduleManager& events = *ScheduleManager::Instance();
    const Text me = Data::UserData::Instance()->mPlayer->FriendCode;
    const auto race = events.mCurrentSave_GrunbelRace();
    if (stage.PuzzleGrunbelRaceValidStage && stage.PostGrunbelRacePuzzleFinishResponse && race) {
        // The values follow the order of the fields in Standing. Rival starts at -1, which hides
        // the rival's score unless a rival is found below.
        Standing& standing = found.Add({"PUZZLEWIN_RACE", win.grunbelrace_point, race->GetUserScore(me), -1,
                                        win.grunbelrace_rank_old, win.grunbelrace_rank_new, TargetOfRace()});
        const auto* rival =
            race->CompetitionRankingMatchingUsersList.Find([&](const auto& user) { return user->FriendID != me; });
        // The rival's score is limited to the target, and to less than the target if the player has won.
        const bool hasWon = win.grunbelrace_goal_type == Define::RaceGoalType::Win;
        // hasWon counts as 1: with a target of 50, the rival shows at most 49 after a win and at
        // most 50 otherwise.
        const int32_t most = standing.Target > 0 ? standing.Target - hasWon : INT32_MAX;
        if (rival) standing.Rival = std::min((*rival)->Score, most);
        if (rival && (*rival)->UserMewkinData) standing.Opponent = (*rival)->UserMewkinData->GetDressUpSaveData();
    }
    const auto ranking = events.mCurrentSave_SpRanking();
    if (stage.PuzzleSPRankingValidStage && stage.PostSpRankingPuzzleFinishResponse && ranking)
        found.Add({"PUZZLEWIN_SPRANKING", win.sp_ranking_point, ranking->GetUserScore(me), -1, win.sp_ranking_rank_old,
                   win.sp_ranking_rank_new});
    const auto contest = events.mCurrentSave_EatingContest();
    if (stage.IsPuzzleEatingContestValidStage && stage.PostEationgContestPuzzleFinishResponse && contest) {
        const auto [team, rivals] = contest->GetTeamScore();
        const int32_t before = team - win.eating_point;
        // The places are derived from the scores before and after this win. With 30 points, a team
        // score of 120 and 100 for the rivals, the team was at 90 and moves from place 2 to 1. A
        // tie counts as first place.
        Standing& standing = found.Add(
            {"PUZZLEWIN_CONTEST", win.eating_point, team, rivals, before < rivals ? 2 : 1, team < rivals ? 2 : 1});
        const auto* rival = contest->EatingContestUsers.Find([](const auto& user) { return user->GroupID >= 2; });
        if (rival && (*rival)->UserMewkinData) standing.Opponent = (*rival)->UserMewkinData->GetDressUpSaveData();
    }
    return found;
}

// Takes shared ownership of the win, because the routine reads it again after the wait.
Routine WinRanking::Perform(Shared<WinParamter> win) {
    // The places come with the server's responses. Late ones are shown on the contest's own screen.
    constexpr double MostSeconds = 5;
    const StageContext& stage = GetStageContext();
    // The deadline is computed once, when the lambda is created. Rankings that the stage doesn't
    // count for are skipped, so a stage without any passes at once.
    co_await Until([&, latest = Time::RealSeconds() + MostSeconds] {
        return Time::RealSeconds() >= latest ||
               ((!stage.PuzzleGrunbelRaceValidStage || win->grunbelrace_end_request) &&
                (!stage.PuzzleSPRankingValidStage || win->sp_ranking_end_request) &&
                (!stage.IsPuzzleEatingContestValidStage || win->Is_eating_contest_end_request));
    });
    // FindStandings must run after the wait, since it checks which responses have arrived.
    for (const Standing& standing : FindStandings(*win)) co_await Count(standing);
    Board->SetActive(false);
}

// Takes its own copy of the standing, which keeps the reference passed to ScoreCountup valid while
// that routine is suspended.
Routine WinRanking::Count(Standing standing) {
    Board->SetActive(true);
    RankUp->SetActive(false);
    Title->SetText(LocalizeManager::GetWording(standing.TitleKey));
    RivalPoint->GetSceneObject()->SetActive(standing.Rival >= 0);
    RivalPoint->SetText(Reached(standing.Rival, standing.Target));
    ShowRunners(standing);
    co_await ScoreCountup(standing);
    // A lower number is a better place. A RankNew or RankOld of 0 can't pass this test, so an
    // unknown place is never celebrated.
    const bool isBetter = standing.RankNew > 0 && standing.RankNew < standing.RankOld;
    if (isBetter) SoundManager::Instance()->Play(AddressableKeyEnum::RC_SE_055);
    // A duel updates its badges even if the place is unchanged or worse; other rankings show their
    // places only after a rise.
    if (standing.IsDuel()) {
        ShowPlaces(standing.RankNew);
    } else if (isBetter) {
        RankOld->SetText(ToText(standing.RankOld));
        RankNew->SetText(ToText(standing.RankNew));
        RankUp->SetActive(true);
        RankUp->GetTransform()->SetLocalScale({0.5f, 0.5f, 1});
        co_await TweenScale(RankUp->GetTransform(), 1, 0.3f).SetEase(Ease::OutBack);
    }
    co_await Seconds(SecondsAfter);
}

void WinRanking::ShowRunners(const Standing& standing) {
    Race->SetActive(standing.IsDuel());
    if (!standing.IsDuel()) return;
    // The old places stay up while the points are counted; Count swaps the badges afterwards.
    ShowPlaces(standing.RankOld);
    Portraits->Show(*Data::UserData::Instance()->mDressUp, Runners[0].Face);
    if (standing.Opponent) Portraits->Show(*standing.Opponent, Runners[1].Face);
}

void WinRanking::ShowPlaces(int32_t place) {
    for (int32_t i = 0; i < Runners.Count(); ++i) {
        // With place 1, the player at index 0 gets the first badge and the opponent the second;
        // any other place reverses this.
        const bool isFirst = (place == 1) == (i == 0);
        Runners[i].First->SetActive(isFirst);
        Runners[i].Second->SetActive(!isFirst);
    }
}

// Counts up the points in about nine steps, however many they are.
Routine WinRanking::ScoreCountup(const Standing& standing) {
    // Raising the total to at least the points keeps the start from going below 0: 30 points with
    // a saved total of 10 count from 0 to 30.
    const int32_t points = standing.Points, total = std::max(standing.Total, points), start = total - points;
    float step = static_cast<float>(points) * ShareOfTick;
    // Makes each step at least 1, so the whole number changes on every tick. For 3 points, 0.36
    // becomes 1.08 and the count takes three ticks. With 0 points the step stays 0, but start
    // equals total and the loop doesn't run.
    if (step > 0 && step < 1) step *= std::ceil(1 / step);
    const Ref<Transform> label = TotalPoint->GetTransform();
    // With a total of 150 and 50 points, the ticks show 100 and "+50", then 106 and "+44", up to
    // 148 and "+2".
    for (float shown = static_cast<float>(start); shown < static_cast<float>(total); shown += step) {
        TotalPoint->SetText(Reached(static_cast<int32_t>(shown), standing.Target));
        GetPoint->GetSceneObject()->SetActive(true);
        GetPoint->SetText("+" + ToText(total - static_cast<int32_t>(shown)));
        label->SetLocalScale({1.3f, 1.3f, 1});
        co_await TweenScale(label, 1, TickSeconds);
    }
    // The steps needn't land on the total, so the exact value is set at the end.
    TotalPoint->SetText(Reached(total, standing.Target));
    GetPoint->GetSceneObject()->SetActive(false);
}
