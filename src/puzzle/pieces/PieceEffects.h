#pragma once

#include "engine/async/Callback.h"
#include "puzzle/pieces/PieceRequests.h"

namespace engine {
class SpriteRenderer;
}

// The visual effects of pieces. Without a view nothing is shown, but what a flight brings still arrives at the same
// time by the stage's clock, and all callbacks are called.
namespace PieceEffects {

using Cell = Vector2Int;

bool Shows(const PuzzleObject& piece); // true if the piece has a view and the stage runs with graphics

// For special pieces that fire, alone or mixed with another one.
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
void MakeBoardSurfaceShineEffect(PuzzleObject& piece); // on the cells that the piece leaves

// These let a copy of a collected piece fly to its counter. Those with a bool return false if nothing flies.
void MakeCollectEffect(PuzzleObject& piece, float delaytime); // for pieces that are collected at a fall point
bool MakeCollectEffectS(PuzzleObject& piece);                 // for pieces that are collected where they were crushed
void MakeCollectPartEffect(PuzzleObject& piece, const engine::SpriteRenderer& part);
bool MakeCollectMaterialEffect(PuzzleObject& piece, int32_t addNum);
void MakeCollectTraceEffect(PuzzleObject& piece);
float MakeCollectBurrowletEffect(PuzzleObject& piece); // returns the seconds until it arrives
void MakeCollectWispfinchGreenEffect(PuzzleObject& piece);
void MakeCollectWispfinchRedEffect(PuzzleObject& piece);
void MakeCollectNekoCannonBallEffect(PuzzleObject& piece, const Callback<>& finished);
void MakeStrikeEffect(PuzzleObject& piece, float time); // lets a copy of the piece hit the counter of the moves
void MakeJewelEffect(PuzzleObject& piece, int32_t num);

// For pieces that turn into others, and for machines that throw things.
void MakeChangeEffect(PuzzleObject& piece, bool se);
void MakeChangeSPPieceEffect(PuzzleObject& piece, bool se);
void MakeMaterialEffect(PuzzleObject& piece, Vector3 target, float time, bool inhaled);
void MakeCookiePotScatterEffect(PuzzleObject& piece, const Text& spriteName, Vector3 target, float timeMove,
                                float timeWaitAfterMove);
// Lets a slice that a pie has lost fly off and be eaten.
void MakePieNibbleEffect(PuzzleObject& pie, const engine::SpriteRenderer& slice, Vector2 away);

// Shows the damage as a number where the piece was hit.
void MakeDamageDisplay(const PuzzleObject& piece, int32_t damage);
void TrailEffect(PuzzleObject& piece, bool isOn);
// Turn the glow on or off for pieces that are selected, or that would mix with a selected one.
void SPSelectEffect(PuzzleObject& piece, bool enable);
void PreSPMixEffect(PuzzleObject& piece, bool enable);
void ChangePieceSelectEffect(PuzzleObject& piece, bool enable);

} // namespace PieceEffects
