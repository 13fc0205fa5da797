#pragma once

#include "puzzle/PuzzleGame.h"
#include "puzzle/special/AreaCrush.h"

// What a boomerang flies to.
class BoomerangTargeting : public PuzzleConcern {
public:
    using PuzzleConcern::PuzzleConcern;

    void CrushSP_HomingAround(const AreaCrush::Shot& shot, Vector2Int crushpos);
    void CrushSP_BoomerangTarget(const AreaCrush::Shot& shot, int32_t crushnum);
    void CrushSP_HomingTarget_SPMixStripe(const AreaCrush::Shot& shot, bool vertical);
    void CrushSP_BoomerangTarget_SPMixBomb(const AreaCrush::Shot& shot);
    // From the pieces of a large match, all but four of them.
    void CreateInstantBoomerang(const AreaCrush::Shot& shot, const PieceList& polist);
};
