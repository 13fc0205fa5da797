#pragma once

#include "engine/async/Callback.h"
#include "puzzle/pieces/PieceRequests.h"

namespace engine {
class SpriteRenderer;
}

// What a piece shows when something happens to it. Without a view it shows nothing, but what a flight brings is there
// at the same moment of the stage's clock, and every handler is called.
namespace PieceEffects {

using Cell = Vector2Int;

bool Shows(const PuzzleObject& piece); // it has a view, and the stage a picture

// Special pieces that fire, and what two of them do together.
void MakeBombEffect(PuzzleObject& piece);
void MakeBombAndStripeHEffect(PuzzleObject& piece, Cell cell);
void MakeBombAndStripeVEffect(PuzzleObject& piece, Cell cell);
void MakeHomingEffect(PuzzleObject& piece);
void MakeMirrorBallEffect(PuzzleObject& piece, bool se);
void MakeSPMixStripexStripeEffect(PuzzleObject& piece, Cell cell);
void MakeSPMixBombxStripeEffectH(PuzzleObject& piece, Cell cell);
void MakeSPMixBombxStripeEffectV(PuzzleObject& piece, Cell cell);
void MakeSPMixBombxBombEffect(PuzzleObject& piece);
void MakeMirrorBallxMirrorBallEffect(PuzzleObject& piece);
void MakeBoardSurfaceShineEffect(PuzzleObject& piece); // on the cells that it leaves

// Copies of collected pieces fly to what counts them. Those that tell so return false when nothing flies.
void MakeCollectEffect(PuzzleObject& piece, float delaytime); // at the lower edge of the board
bool MakeCollectEffectS(PuzzleObject& piece);                 // from wherever it was crushed
void MakeCollectPartEffect(PuzzleObject& piece, const engine::SpriteRenderer& part);
bool MakeCollectMaterialEffect(PuzzleObject& piece, int32_t addNum);
void MakeCollectTraceEffect(PuzzleObject& piece);
float MakeCollectBurrowletEffect(PuzzleObject& piece); // seconds until it arrives
void MakeCollectWispfinchGreenEffect(PuzzleObject& piece);
void MakeCollectWispfinchRedEffect(PuzzleObject& piece);
void MakeCollectNekoCannonBallEffect(PuzzleObject& piece, const Callback<>& finished);
void MakeStrikeEffect(PuzzleObject& piece, float time); // at the counter of the moves
void MakeJewelEffect(PuzzleObject& piece, int32_t num);

// Pieces that become something else, and machines that throw things.
void MakeChangeEffect(PuzzleObject& piece, bool se);
void MakeChangeSPPieceEffect(PuzzleObject& piece, bool se);
void MakeMaterialEffect(PuzzleObject& piece, Vector3 target, float time, bool inhaled);
void MakeCookiePotScatterEffect(PuzzleObject& piece, const Text& spriteName, Vector3 target, float timeMove,
                                float timeWaitAfterMove);
// A slice that a pie loses flies off and is eaten.
void MakePieNibbleEffect(PuzzleObject& pie, const engine::SpriteRenderer& slice, Vector2 away);

// In digits, where it was hit.
void MakeDamageDisplay(const PuzzleObject& piece, int32_t damage);
void TrailEffect(PuzzleObject& piece, bool isOn);
// The glow of pieces that are chosen, or that mix with a chosen one.
void SPSelectEffect(PuzzleObject& piece, bool enable);
void PreSPMixEffect(PuzzleObject& piece, bool enable);
void ChangePieceSelectEffect(PuzzleObject& piece, bool enable);

} // namespace PieceEffects
