/*
 * Supplies the defaults that stage adapters may override: the effect for crushed plain pieces, the
 * score kept by the stage, and the colours of board and scenery.
 */
#include "puzzle/stage/PuzzleAdapterBase.h"

#include "core/define/Stage.h"
#include "design/puzzle/PuzzleStage.h"
#include "puzzle/effects/CrushEffects.h"
#include "puzzle/stage/StageScore.h"
#include "session/StageContext.h"

void PuzzleAdapterBase::ShowCrush(PuzzleObject& piece) { mPG.Crushes->MakeCrushEffect(&piece, -1); }

Color PuzzleAdapterBase::BgGridColor() const {
    constexpr Color Sand(1, 0.89f, 0.73f);
    const Shared<PuzzleStage> stage = GetStageContext().mPuzzleStage;
    // Without stage data the grid stays white, as for all fields but the desert.
    const bool isDesert = stage && stage->bgid == static_cast<int32_t>(Define::Stage::FieldType::Desert);
    return isDesert ? Sand : Color::White;
}

Color PuzzleAdapterBase::BgColor() const { return {0.9f, 0.9f, 0.9f}; }

int32_t PuzzleAdapterBase::GetScore() const { return mPG.Score->mScore; }
