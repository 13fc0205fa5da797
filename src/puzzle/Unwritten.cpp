// Weak, empty definitions of what the board calls and nobody has written yet. A real one takes their place; delete its
// line here then.
#include "puzzle/board/GravityLines.h"
#include "puzzle/effects/BoardCamera.h"
#include "puzzle/effects/CrushEffects.h"
#include "puzzle/effects/PuzzleEffects.h"
#include "puzzle/pieces/PieceCrush.h"
#include "puzzle/pieces/PieceEffects.h"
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

// Effects
UNWRITTEN void CrushEffects::MakeCrushExplosion(PuzzleObject&, bool) {}

namespace PieceEffects {
UNWRITTEN void MakeBombEffect(PuzzleObject&) {}
UNWRITTEN void MakeBombAndStripeHEffect(PuzzleObject&, Cell) {}
UNWRITTEN void MakeBombAndStripeVEffect(PuzzleObject&, Cell) {}
UNWRITTEN void MakeHomingEffect(PuzzleObject&) {}
UNWRITTEN void MakeMirrorBallEffect(PuzzleObject&, bool) {}
UNWRITTEN void MakeSPMixStripexStripeEffect(PuzzleObject&, Cell) {}
UNWRITTEN void MakeSPMixBombxStripeEffectH(PuzzleObject&, Cell) {}
UNWRITTEN void MakeSPMixBombxStripeEffectV(PuzzleObject&, Cell) {}
UNWRITTEN void MakeSPMixBombxBombEffect(PuzzleObject&) {}
UNWRITTEN void MakeMirrorBallxMirrorBallEffect(PuzzleObject&) {}
UNWRITTEN void MakeBoardSurfaceShineEffect(PuzzleObject&) {}
UNWRITTEN void MakeCollectEffect(PuzzleObject&, float) {}
UNWRITTEN void MakeCollectEffectS(PuzzleObject&) {}
UNWRITTEN void MakeCollectMaterialEffect(PuzzleObject&, int32_t) {}
UNWRITTEN void MakeCollectTraceEffect(PuzzleObject&) {}
UNWRITTEN float MakeCollectBurrowletEffect(PuzzleObject&) { return 0; }
UNWRITTEN void MakeCollectWispfinchGreenEffect(PuzzleObject&) {}
UNWRITTEN void MakeCollectWispfinchRedEffect(PuzzleObject&) {}
UNWRITTEN void MakeCollectNekoCannonBallEffect(PuzzleObject&, const Callback<>& finished) { finished(); }
UNWRITTEN void MakeChangeEffect(PuzzleObject&, bool) {}
UNWRITTEN void MakeChangeSPPieceEffect(PuzzleObject&, bool) {}
UNWRITTEN void MakeMaterialEffect(PuzzleObject&, Vector3, float, bool) {}
UNWRITTEN void MakeJewelEffect(PuzzleObject&, int32_t) {}
UNWRITTEN void TrailEffect(PuzzleObject&, bool) {}
UNWRITTEN void SPSelectEffect(PuzzleObject&, bool) {}
UNWRITTEN void PreSPMixEffect(PuzzleObject&, bool) {}
UNWRITTEN void ChangePieceSelectEffect(PuzzleObject&, bool) {}
} // namespace PieceEffects

// Events
UNWRITTEN void EventTokens::Init(PuzzleObject&) {}
UNWRITTEN void EventTokens::Crash(PuzzleObject&) {}
UNWRITTEN void EventTokens::Destroy(PuzzleObject&) {}
UNWRITTEN void EventCounts::CountSpecial(PuzzleGame&, Define::Puzzle::PO_KIND, Vector3) {}
UNWRITTEN void EventCounts::CountColor(PuzzleGame&, Define::Puzzle::PO_KIND, Vector3) {}
