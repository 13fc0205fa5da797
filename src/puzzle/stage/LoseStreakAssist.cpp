/*
 * Picks one colour, if possible one that the goals don't need, and gives it its own spawn weight
 * while the help is running. Begin decides about the help and must come before the others.
 * ColorWeights remembers the colour in OstrelEngineManager, so that later calls can keep it, and
 * FollowGoals has the ratios set up again when the number of reached goals changes.
 */
#include "puzzle/stage/LoseStreakAssist.h"

#include "core/DateTimeUtil.h"
#include "design/puzzle/PuzzleStageData.h"
#include "events/OstrelEngineManager.h"
#include "puzzle/PuzzleLog.h"
#include "puzzle/PuzzleUtil.h"
#include "puzzle/PuzzleUtilKinds.h"
#include "puzzle/board/PieceCounts.h"
#include "puzzle/board/SpawnRatios.h"
#include "puzzle/stage/StageGoals.h"
#include "save/UserData.h"
#include "save/player/OstrelEngineSaves.h"
#include "session/StageContext.h"

using Define::Puzzle::PO_KIND;

namespace {

// Returns the colours that the goals need. If these are all colours of the stage, returns only those of goals that are
// still open.
List<PO_KIND> NeededColors(const PuzzleGame& game, int32_t colors) {
    List<PO_KIND> needed = List<PO_KIND>::Empty(), open = needed;
    for (const auto& goal :
         GetStageContext().mPuzzleStageParData->GetClearConditions(game.Counts->GetConditionIndex())) {
        if (!PuzzleUtil::IsColorConditionKind(goal->ConditionKind)) continue;
        const auto color = static_cast<PO_KIND>(goal->ConditionKind);
        needed.Add(color);
        if (game.Goals->IsOpen(goal->ConditionKind)) open.Add(color);
    }
    // Take a stage with four colours. Goals for two of them return those two. If all four have
    // goals and one is reached, the other three are returned; if all four are open, the list is
    // empty and any colour may be chosen.
    if (needed.Count() < colors) return needed;
    return open.Count() < colors ? open : List<PO_KIND>::Empty();
}

// Chooses the colour that will be rarer. Returns its index, or -1.
int32_t Choose(const PuzzleGame& game, OstrelEngineManager& assist, const List<PO_KIND>& colors, bool& isReset) {
    const List<PO_KIND> needed = NeededColors(game, colors.Count());
    // The colour of last time stays unless the goals need it now. Only a new choice draws a random
    // number.
    isReset = !assist.mNo1TargetPODeciceded || needed.Contains(assist.mNo1TargetPOKind);
    if (!isReset) return colors.IndexOf(assist.mNo1TargetPOKind);
    // Starts at random and goes round the list once: with five colours and a start of 3, the order
    // is 3, 4, 0, 1, 2.
    const int32_t start = PuzzleUtil::Random(0, colors.Count());
    for (int32_t i = 0; i < colors.Count(); ++i)
        if (const int32_t at = (start + i) % colors.Count(); !needed.Contains(colors[at])) return at;
    return -1;
}

bool IsRunning(const OstrelEngineManager& assist) { return assist.mNo1Enable && assist.mNo1Executing; }

} // namespace

void LoseStreakAssist::Begin() {
    OstrelEngineManager& assist = *OstrelEngineManager::Instance();
    assist.UpdateEngineSetting();
    const Shared<PuzzleStageData> stage = GetStageContext().mPuzzleStageParData;
    const Shared<Data::User::OstrelEngineSaves> losses = Data::UserData::Instance()->mOstrelEngineSaves;
    // Exactly as many losses as the threshold are enough.
    assist.mNo1Executing = stage && losses && assist.IsNo1EnableStage(stage->Colornum) &&
                           losses->GetNo1LoseCount() >= assist.mNo1LoseCountThr;
    if (assist.mNo1Executing) {
        losses->mNo1LastExecuteTime = DateTimeUtil::Now();
        Data::UserData::Instance()->SaveOstrelEngine();
    }
    PuzzleLog& log = GetPuzzleLog();
    log.engine = log.engine_id = assist.mNo1Executing;
    log.engine_type = assist.mNo1Executing ? assist.mShopID : 0;
    assist.InitEngine();
}

List<float> LoseStreakAssist::ColorWeights(const PuzzleGame& game, const List<PO_KIND>& colors, bool& isReset) {
    constexpr float Normal = 100;
    List<float> weights = List<float>::OfSize(static_cast<size_t>(colors.Count()), Normal);
    OstrelEngineManager& assist = *OstrelEngineManager::Instance();
    isReset = true;
    // With three colours or fewer, all weights stay equal.
    const int32_t target = IsRunning(assist) && colors.Count() > 3 ? Choose(game, assist, colors, isReset) : -1;
    assist.mNo1TargetPODeciceded = target >= 0;
    if (target < 0) return weights;
    assist.mNo1TargetPOKind = colors[target];
    // With a ratio of 50 and five colours, this one gets 50 of 450 parts instead of 100 of 500.
    weights[target] = static_cast<float>(assist.mNo1Ratio);
    return weights;
}

void LoseStreakAssist::FollowGoals(const PuzzleGame& game) {
    OstrelEngineManager& assist = *OstrelEngineManager::Instance();
    if (!IsRunning(assist)) return;
    int32_t reached = 0;
    for (const auto& goal : GetStageContext().mPuzzleStageParData->GetClearConditions(game.Counts->GetConditionIndex()))
        reached += !game.Goals->IsOpen(goal->ConditionKind);
    // The new count is stored at once, so each change renews the ratios once. Goals of all kinds
    // count, and a smaller number is a change too.
    if (std::exchange(assist.mNo1CheckClearKindNum, reached) != reached) game.Ratios->InitSPSpawnPORatio();
}
