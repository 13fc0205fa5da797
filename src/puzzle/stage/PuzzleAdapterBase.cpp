#include "puzzle/stage/PuzzleAdapterBase.h"

#include "puzzle/effects/CrushEffects.h"

void PuzzleAdapterBase::ShowCrush(PuzzleObject& piece) { mPG.Crushes->MakeCrushEffect(&piece, -1); }
