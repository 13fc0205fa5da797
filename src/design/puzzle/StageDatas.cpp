/*
 * Answers lookups in the stage table of one city, by id or by position. The first and last stages
 * are found by scanning the whole table once and are then kept, so add all stages before asking
 * for either.
 */
#include "design/puzzle/StageDatas.h"

#include "design/puzzle/PuzzleStage.h"

DESCRIBE(Stage, FIELD(stageid), FIELD(orderid), FIELD(displayid), FIELD(puzzlestage));
DESCRIBE(StageDatas, FIELD(version), FIELD(cityid), FIELD(stages));

// Gives each new stage an empty definition, so that code such as InitializeForTool can follow the
// pointer.
Stage::Stage() : puzzlestage(New<PuzzleStage>()) {}

void StageDatas::AddStages(const Shared<Stage>& stage) { stages.TryAdd(stage->stageid, stage); }

Shared<PuzzleStage> StageDatas::GetPuzzleStage(int32_t _stageid) const {
    const Shared<Stage> stage = GetStage(_stageid);
    return stage ? stage->puzzlestage : nullptr;
}

Shared<Stage> StageDatas::GetFirstStage() {
    if (mFirstStage) return mFirstStage;
    for (const auto& [id, stage] : stages) {
        // Compares orderid, not the id. With equal positions, the stage that comes later in the
        // iteration wins.
        if (!mFirstStage || stage->orderid <= mFirstStage->orderid) mFirstStage = stage;
    }
    return mFirstStage;
}

Shared<Stage> StageDatas::GetFinalStage() {
    if (mFinalStage) return mFinalStage;
    for (const auto& [id, stage] : stages) {
        if (!mFinalStage || stage->orderid >= mFinalStage->orderid) mFinalStage = stage;
    }
    return mFinalStage;
}

void StageDatas::InitializeForTool() {
    PuzzleStageIdToStageIdDic = Dict<int32_t, int32_t>::Empty();
    // TryAdd keeps the first entry, so a definition that several stages share leads to the first
    // of them.
    for (const auto& [id, stage] : stages) PuzzleStageIdToStageIdDic.TryAdd(stage->puzzlestage->stagedataid, id);
}
