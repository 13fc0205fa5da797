// Weak, empty definitions of what the board calls and nobody has written yet. A real one takes their place; delete its
// line here then.
#include "puzzle/board/GravityLines.h"
#include "puzzle/pieces/PieceCrush.h"
#include "puzzle/pieces/PieceGimmick.h"
#include "puzzle/pieces/PieceViews.h"
#include "puzzle/pieces/PuzzleObjectGO.h"
#include "puzzle/special/BoomerangTargeting.h"
#include "puzzle/stage/EventCounts.h"
#include "puzzle/stage/EventTokens.h"

#define UNWRITTEN __attribute__((weak))

// Boomerangs
UNWRITTEN void BoomerangTargeting::CrushSP_HomingAround(const AreaCrush::Shot&, Vector2Int) {}
UNWRITTEN void BoomerangTargeting::CrushSP_BoomerangTarget(const AreaCrush::Shot&, int32_t) {}
UNWRITTEN void BoomerangTargeting::CrushSP_HomingTarget_SPMixStripe(const AreaCrush::Shot&, bool) {}
UNWRITTEN void BoomerangTargeting::CrushSP_BoomerangTarget_SPMixBomb(const AreaCrush::Shot&) {}
UNWRITTEN void BoomerangTargeting::CreateInstantBoomerang(const AreaCrush::Shot&, const PieceList&) {}

// Events
UNWRITTEN void EventTokens::Init(PuzzleObject&) {}
UNWRITTEN void EventTokens::Crash(PuzzleObject&) {}
UNWRITTEN void EventTokens::Destroy(PuzzleObject&) {}
UNWRITTEN void EventCounts::CountSpecial(PuzzleGame&, Define::Puzzle::PO_KIND, Vector3) {}
UNWRITTEN void EventCounts::CountColor(PuzzleGame&, Define::Puzzle::PO_KIND, Vector3) {}
