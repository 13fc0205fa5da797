// Weak, empty definitions of what the board calls and nobody has written yet. A real one takes their place; delete its
// line here then.
#include "puzzle/special/BoomerangTargeting.h"

#define UNWRITTEN __attribute__((weak))

// Boomerangs
UNWRITTEN void BoomerangTargeting::CrushSP_HomingAround(const AreaCrush::Shot&, Vector2Int) {}
UNWRITTEN void BoomerangTargeting::CrushSP_BoomerangTarget(const AreaCrush::Shot&, int32_t) {}
UNWRITTEN void BoomerangTargeting::CrushSP_HomingTarget_SPMixStripe(const AreaCrush::Shot&, bool) {}
UNWRITTEN void BoomerangTargeting::CrushSP_BoomerangTarget_SPMixBomb(const AreaCrush::Shot&) {}
UNWRITTEN void BoomerangTargeting::CreateInstantBoomerang(const AreaCrush::Shot&, const PieceList&) {}
