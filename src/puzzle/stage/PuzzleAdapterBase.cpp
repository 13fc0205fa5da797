#include "puzzle/stage/PuzzleAdapterBase.h"

#include "puzzle/effects/CrushEffects.h"
#include "puzzle/stage/StageScore.h"

void PuzzleAdapterBase::ShowCrush(PuzzleObject& piece) { mPG.Crushes->MakeCrushEffect(&piece, -1); }

int32_t PuzzleAdapterBase::GetScore() const { return mPG.Score->mScore; }
