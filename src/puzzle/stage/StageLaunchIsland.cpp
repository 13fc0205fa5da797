/*
 * Chooses stages that lie outside the city's order, namely battles and the monsters that block a
 * step. Both ways end in SetApart, which removes from the shared context whatever ties a stage to
 * events, quests or campaigns. A battle is put together here from its table row, while a boss goes
 * through the normal choice first.
 */
#include "design/DesignTables.h"
#include "design/puzzle/PuzzleStage.h"
#include "design/puzzle/RepelStageDatas.h"
#include "design/puzzle/StageDatas.h"
#include "puzzle/stage/StageLaunch.h"
#include "session/StageContext.h"

namespace StageLaunch {
namespace {

using Define::Stage::StageType;

// Must run after a normal choice, which sets the type and the event itself. It also clears
// RepelDataId, so ChooseRepel fills that in afterwards.
void SetApart(StageType type) {
    StageContext& stage = GetStageContext();
    stage.mStageType = type;
    stage.mEventType = Define::Stage::EventType::None;
    stage.IsMasterQuestStage = stage.IsSubQuestStage = stage.IsStrayRepel = false;
    stage.IsNoUseHeartStage = type == StageType::Boss; // battles have their own start dialog, which takes no heart
    stage.RepelDataId = 0;
    for (bool StageContext::*counts :
         {&StageContext::mPuzzlePowerUpValidStage, &StageContext::PuzzleNextShowOpenStagePlayPopup,
          &StageContext::PuzzleMewkinChanceValidStage, &StageContext::PuzzleSPRankingValidStage,
          &StageContext::PuzzleGrunbelRaceValidStage, &StageContext::IsPuzzleEatingContestValidStage,
          &StageContext::PuzzleBingo3RateChanceValidStage, &StageContext::Puzzle2RateChanceValidStage,
          &StageContext::PuzzleValueUpChanceValidStage, &StageContext::PuzzleEmergencyValidStage,
          &StageContext::PuzzleCampaignValidStage}) // the dialog of another stage may have set them
        stage.*counts = false;
}

} // namespace

// The stage of a battle belongs to no city.
Task<bool> ChooseRepel(int32_t repelId) {
    const Shared<RepelStageDatas> fights = GetTables().RepelStageMasterData;
    const auto fight = fights ? fights->datas.Get(repelId) : nullptr;
    // Loaded before the context is touched, so a failure changes nothing.
    const auto definition = fight ? co_await LoadDefinition(fight->puzzleStageId) : nullptr;
    if (!definition) co_return false;
    // No city table has a row for a battle, so one is built. The same id serves as stage and as
    // definition.
    const auto chosen = New<Stage>();
    chosen->stageid = fight->puzzleStageId;
    chosen->puzzlestage = New<PuzzleStage>();
    chosen->puzzlestage->stagedataid = fight->puzzleStageId;
    SetApart(StageType::Repel);
    StageContext& stage = GetStageContext();
    stage.mStage = chosen;
    stage.mPuzzleStage = chosen->puzzlestage;
    SetDefinition(definition);
    stage.RepelDataId = repelId;
    co_return true;
}

Task<bool> ChooseBoss(int32_t stageId) {
    if (!co_await Choose(stageId)) co_return false;
    SetApart(StageType::Boss);
    co_return true;
}

} // namespace StageLaunch
