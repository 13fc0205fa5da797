#include "popups/puzzle/WinRanking.h"

#include "assets/AddressableKeyEnum.h"
#include "assets/LocalizeManager.h"
#include "assets/SoundManager.h"
#include "design/events/EventGrunbelRaceManifest.h"
#include "design/events/ReadManifest.h"
#include "engine/text/Format.h"
#include "engine/tween/TransformTweens.h"
#include "engine/ui/Label.h"
#include "events/ScheduleManager.h"
#include "puzzle/results/WinParamter.h"
#include "save/UserData.h"
#include "save/events/EventEatingContestSave.h"
#include "save/events/EventGrunbelRaceSave.h"
#include "save/player/Player.h"
#include "server/records/ContestRecords.h"
#include "session/ServiceState.h"
#include "session/StageContext.h"

COMPONENT(WinRanking, FIELD(Board), FIELD(RankUp), FIELD(Title), FIELD(TotalPoint), FIELD(GetPoint), FIELD(RivalPoint),
          FIELD(RankOld), FIELD(RankNew));

namespace {

constexpr float TickSeconds = 0.12f, ShareOfTick = 0.12f, SecondsAfter = 0.8f;

// Who wins the race never sees the rival at the target, and the rival never runs beyond it.
int32_t RivalInRace(const Data::User::EventGrunbelRaceSave& race, const Text& myCode, Define::RaceGoalType goal) {
    const auto schedule = ScheduleManager::Instance()->mCurrentSchedule_GrunbelRace;
    const auto manifest = schedule ? ReadManifest<EventGrunbelRaceManifest>(*schedule) : nullptr;
    const int32_t target = manifest ? manifest->GetTargetScore() : 0;
    for (const auto& user : race.CompetitionRankingMatchingUsersList)
        if (user->FriendID != myCode)
            return std::min(user->Score, goal == Define::RaceGoalType::Win ? target - 1 : target);
    return -1;
}

} // namespace

List<WinRanking::Standing> WinRanking::FindStandings(const WinParamter& win) const {
    List<Standing> found = List<Standing>::Empty();
    const StageContext& stage = GetStageContext();
    if (GetService().OfflineMode) return found;
    const ScheduleManager& events = *ScheduleManager::Instance();
    const Text me = Data::UserData::Instance()->mPlayer->FriendCode;
    const auto race = events.mCurrentSave_GrunbelRace();
    if (stage.PuzzleGrunbelRaceValidStage && stage.PostGrunbelRacePuzzleFinishResponse && race)
        found.Add({"PUZZLEWIN_RACE", win.grunbelrace_point, race->GetUserScore(me),
                   RivalInRace(*race, me, win.grunbelrace_goal_type), win.grunbelrace_rank_old,
                   win.grunbelrace_rank_new});
    const auto ranking = events.mCurrentSave_SpRanking();
    if (stage.PuzzleSPRankingValidStage && stage.PostSpRankingPuzzleFinishResponse && ranking)
        found.Add({"PUZZLEWIN_SPRANKING", win.sp_ranking_point, ranking->GetUserScore(me), -1, win.sp_ranking_rank_old,
                   win.sp_ranking_rank_new});
    const auto contest = events.mCurrentSave_EatingContest();
    if (stage.IsPuzzleEatingContestValidStage && stage.PostEationgContestPuzzleFinishResponse && contest) {
        const auto [team, rivals] = contest->GetTeamScore();
        const int32_t before = team - win.eating_point;
        found.Add(
            {"PUZZLEWIN_CONTEST", win.eating_point, team, rivals, before < rivals ? 2 : 1, team < rivals ? 2 : 1});
    }
    return found;
}

Routine WinRanking::Perform(Shared<WinParamter> win) {
    // The server's answers tell the places. Each comes, or is given up.
    const StageContext& stage = GetStageContext();
    co_await Until([&] {
        return (!stage.PuzzleGrunbelRaceValidStage || win->grunbelrace_end_request) &&
               (!stage.PuzzleSPRankingValidStage || win->sp_ranking_end_request) &&
               (!stage.IsPuzzleEatingContestValidStage || win->Is_eating_contest_end_request);
    });
    for (const Standing& standing : FindStandings(*win)) co_await Count(standing);
    Board->SetActive(false);
}

Routine WinRanking::Count(Standing standing) {
    Board->SetActive(true);
    RankUp->SetActive(false);
    Title->SetText(LocalizeManager::GetWording(standing.TitleKey));
    RivalPoint->GetSceneObject()->SetActive(standing.Rival >= 0);
    RivalPoint->SetText(Format(LocalizeManager::GetWording("PUZZLEWIN_RIVAL"), standing.Rival));
    const int32_t total = std::max(standing.Total, standing.Points);
    co_await ScoreCountup(total - standing.Points, total, standing.Points);
    if (standing.RankNew > 0 && standing.RankNew < standing.RankOld) {
        SoundManager::Instance()->Play(AddressableKeyEnum::RC_SE_055);
        RankOld->SetText(ToText(standing.RankOld));
        RankNew->SetText(ToText(standing.RankNew));
        RankUp->SetActive(true);
        RankUp->GetTransform()->SetLocalScale({0.5f, 0.5f, 1});
        co_await TweenScale(RankUp->GetTransform(), 1, 0.3f).SetEase(Ease::OutBack);
    }
    co_await Seconds(SecondsAfter);
}

// About nine steps, whatever the number is.
Routine WinRanking::ScoreCountup(int32_t start, int32_t total, int32_t points) {
    float step = static_cast<float>(points) * ShareOfTick;
    if (step > 0 && step < 1) step *= std::ceil(1 / step);
    const Ref<Transform> label = TotalPoint->GetTransform();
    for (float shown = static_cast<float>(start); shown < static_cast<float>(total); shown += step) {
        TotalPoint->SetText(ToText(static_cast<int32_t>(shown)));
        GetPoint->GetSceneObject()->SetActive(true);
        GetPoint->SetText("+" + ToText(total - static_cast<int32_t>(shown)));
        label->SetLocalScale({1.3f, 1.3f, 1});
        co_await TweenScale(label, 1, TickSeconds);
    }
    TotalPoint->SetText(ToText(total));
    GetPoint->GetSceneObject()->SetActive(false);
}
