#pragma once

#include "engine/async/Callback.h"
#include "puzzle/pieces/PieceRequests.h"

// What a piece shows when something happens to it. Without a view nothing does; what a flight brings counts all the
// same.
namespace PieceEffects {

using Cell = Vector2Int;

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
void MakeBoardSurfaceShineEffect(PuzzleObject& piece);

void MakeCollectEffect(PuzzleObject& piece, float delaytime);
void MakeCollectEffectS(PuzzleObject& piece); // to the icon of its goal
void MakeCollectMaterialEffect(PuzzleObject& piece, int32_t addNum);
void MakeCollectTraceEffect(PuzzleObject& piece);
float MakeCollectBurrowletEffect(PuzzleObject& piece); // until it arrives
void MakeCollectWispfinchGreenEffect(PuzzleObject& piece);
void MakeCollectWispfinchRedEffect(PuzzleObject& piece);
void MakeCollectNekoCannonBallEffect(PuzzleObject& piece, const Callback<>& finished);

void MakeChangeEffect(PuzzleObject& piece, bool se);
void MakeChangeSPPieceEffect(PuzzleObject& piece, bool se);
void MakeMaterialEffect(PuzzleObject& piece, Vector3 target, float time, bool inhaled);
void MakeJewelEffect(PuzzleObject& piece, int32_t num);

void TrailEffect(PuzzleObject& piece, bool isOn);
// The glow of pieces that are chosen, or that mix with a chosen one.
void SPSelectEffect(PuzzleObject& piece, bool enable);
void PreSPMixEffect(PuzzleObject& piece, bool enable);
void ChangePieceSelectEffect(PuzzleObject& piece, bool enable);

} // namespace PieceEffects
