/*
 * Adds crushed pieces to the counters in the puzzle log for the events that want them, and pops up
 * the added number at the piece. Begin must run first for a stage, because it copies the contest's
 * limit and rate into the log, where CountColor reads them. CountSpecial serves the events that
 * count special pieces, CountColor those that want one kind of piece. Both check the stage context
 * and the saves afresh at each call.
 */
#include "puzzle/stage/EventCounts.h"

#include "assets/AddressableKeyEnum.h"
#include "core/define/PieceKind.h"
#include "events/ScheduleManager.h"
#include "puzzle/PuzzleLog.h"
#include "puzzle/effects/PuzzleEffects.h"
#include "puzzle/hud/EfScoreCounterController.h"
#include "save/events/EventCoopMonsterBattleNSSave.h"
#include "save/events/EventEatingContestSave.h"
#include "session/StageContext.h"

using Define::Puzzle::PO_KIND;
using Define::Stage::EventType;

namespace {

// Returns the save of the co-op battle for which the stage counts, or null.
Shared<Data::User::EventCoopMonsterBattleESSave> Battle() {
    const EventType event = GetStageContext().mEventType;
    if (event == EventType::CoopMonsterBattleES) return ScheduleManager::Instance()->mCurrentSave_CoopMonsterBattleES();
    if (event == EventType::CoopMonsterBattleNS) return ScheduleManager::Instance()->mCurrentSave_CoopMonsterBattleNS();
    return nullptr;
}

// For the ranking and the race, the stage must be valid and its start response must be there. A
// co-op battle counts only if its mission is about special pieces.
bool CountsSpecials() {
    const StageContext& stage = GetStageContext();
    if (stage.PuzzleSPRankingValidStage && stage.GetSpRankingPuzzleStartResponse) return true;
    if (stage.PuzzleGrunbelRaceValidStage && stage.GetGrunbelRacePuzzleStartResponse) return true;
    const auto battle = Battle();
    return battle && battle->IsSpecialPieceMission();
}

void ShowCount(PuzzleGame& game, PO_KIND kind, Vector3 pos, int32_t num) {
    const auto counter = game.Effects->CreatePuzzlePoolObject(AddressableKeyEnum::Ef_ScoreCounter, nullptr, pos)
                             .As<EfScoreCounterController>();
    // The log has already been changed by now, so a missing effect costs only the display.
    if (counter) counter->Setup(kind, num);
}

} // namespace

// The eating contest limits the points of a stage, and multiplies them at certain times.
void EventCounts::Begin() {
    StageContext& stage = GetStageContext();
    const auto contest = stage.GetEationgContestPuzzleStartResponse
                             ? ScheduleManager::Instance()->mCurrentSave_EatingContest()
                             : nullptr;
    if (!contest) return;
    GetPuzzleLog().scoreLimit = contest->ScoreUpperLimit;
    GetPuzzleLog().eatingContestBoostRate = contest->boostRate;
    stage.IsBoostingEatingContest = contest->IsBoosting();
}

void EventCounts::CountSpecial(PuzzleGame& game, PO_KIND kind, Vector3 pos) {
    if (!CountsSpecials()) return;
    ++GetPuzzleLog().use_sp_piece;
    ShowCount(game, kind, pos, 1);
}

void EventCounts::CountColor(PuzzleGame& game, PO_KIND kind, Vector3 pos) {
    const StageContext& stage = GetStageContext();
    PuzzleLog& log = GetPuzzleLog();
    const auto count = [&](int32_t& counter, int32_t num) {
        // The limit is checked before adding: a counter at 99 with a limit of 100 and a step of 3
        // ends at 102 and then stays there.
        if (counter >= log.scoreLimit) return;
        counter += num;
        ShowCount(game, kind, pos, num);
    };
    // A boost rate below 1 still counts one point for each piece.
    if (stage.IsPuzzleEatingContestValidStage && kind == PO_KIND::COLOR_O)
        count(log.eatingContestCounter, stage.IsBoostingEatingContest ? std::max(log.eatingContestBoostRate, 1) : 1);
    const auto battle = Battle();
    if (battle && battle->GetMissionPieceKind() == static_cast<int32_t>(kind)) count(log.coopMonsterBattleCounter, 1);
}
