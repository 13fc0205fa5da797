#include "puzzle/stage/EventCounts.h"

#include "app/StageContext.h"
#include "events/ScheduleManager.h"
#include "puzzle/PuzzleLog.h"
#include "save/events/EventCoopMonsterBattleNSSave.h"

using Define::Puzzle::PO_KIND;
using Define::Stage::EventType;

namespace {

// The save of the battle that the stage counts for, or none.
Shared<Data::User::EventCoopMonsterBattleESSave> Battle() {
    const EventType event = GetStageContext().mEventType;
    if (event == EventType::CoopMonsterBattleES) return ScheduleManager::Instance()->mCurrentSave_CoopMonsterBattleES();
    if (event == EventType::CoopMonsterBattleNS) return ScheduleManager::Instance()->mCurrentSave_CoopMonsterBattleNS();
    return nullptr;
}

bool CountsSpecials() {
    const StageContext& stage = GetStageContext();
    if (stage.PuzzleSPRankingValidStage && stage.GetSpRankingPuzzleStartResponse) return true;
    if (stage.PuzzleGrunbelRaceValidStage && stage.GetGrunbelRacePuzzleStartResponse) return true;
    const auto battle = Battle();
    return battle && battle->IsSpecialPieceMission();
}

} // namespace

void EventCounts::CountSpecial(PuzzleGame&, PO_KIND, Vector3) {
    if (!CountsSpecials()) return;
    ++GetPuzzleLog().use_sp_piece;
}

void EventCounts::CountColor(PuzzleGame&, PO_KIND kind, Vector3) {
    const StageContext& stage = GetStageContext();
    PuzzleLog& log = GetPuzzleLog();
    const bool isOfContest = stage.IsPuzzleEatingContestValidStage && kind == PO_KIND::COLOR_O;
    if (isOfContest && log.eatingContestCounter < log.scoreLimit)
        log.eatingContestCounter += stage.IsBoostingEatingContest ? std::max(log.eatingContestBoostRate, 1) : 1;
    const auto battle = Battle();
    if (battle && battle->GetMissionPieceKind() == static_cast<int32_t>(kind) &&
        log.coopMonsterBattleCounter < log.scoreLimit)
        ++log.coopMonsterBattleCounter;
}
