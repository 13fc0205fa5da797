// The effects of special pieces that fire.
#include "puzzle/pieces/PieceEffects.h"

#include "assets/AddressableKeyEnum.h"
#include "assets/SoundManager.h"
#include "puzzle/board/BoardCells.h"
#include "puzzle/effects/CrushEffects.h"
#include "puzzle/effects/PuzzleEffects.h"
#include "puzzle/effects/Ripples.h"
#include "puzzle/pieces/PuzzleObject.h"
#include "puzzle/pieces/PuzzleObjectGO.h"
#include "puzzle/special/SpecialMix.h"
#include "session/StageContext.h"

using namespace Define::Puzzle;
using namespace AddressableKeyEnum;
using Port = Define::Common::Port;

namespace {

// What Show() needs for one effect. A Sound of 0 is silent, and an empty SoundPort is passed on as
// it is.
struct Look {
    int32_t Effect, Sound;
    Nullable<Port> SoundPort = {};
    float Hold = 0; // seconds during which no matches are processed
};

// QuietMirrorBall differs from MirrorBall only in its missing sound. It holds the matches for the
// same 2 seconds, so the sound has no influence on the course of the game.
const Look Bomb{Ef_Bomb, RC_SE_139, Port::SE1}, BombAndStripeH{EF_BombandRocketSide, RC_SE_138, Port::SE1},
    BombAndStripeV{EF_BombandRocketVertical, RC_SE_138, Port::SE1}, Homing{Ef_BoomerangCross, RC_SE_140},
    MirrorBall{EF_Horn, RC_SE_141, Port::SE1, 2}, QuietMirrorBall{EF_Horn, 0, {}, 2},
    BombxBomb{Ef_BombxBomb, RC_SE_145, {}, 2.1f}, MirrorBallxMirrorBall{EF_HornDouble, RC_SE_150, {}, 2.2f};

void Play(int32_t sound, const Nullable<Port>& port = {}) {
    if (sound) SoundManager::Instance()->Play(sound, {.Port = port});
}

void Show(const PuzzleObject& piece, const Look& look, Vector2Int cell) {
    // Has to stay above the test for graphics: the hold belongs to the rules of the stage, and a
    // MirrorBall must delay matches by 2 seconds even if nobody sees it.
    if (look.Hold > 0) piece.mPG.Mixes->HoldMatches(look.Hold);
    if (!PieceEffects::Shows(piece)) return;
    Play(look.Sound, look.SoundPort);
    piece.mPG.Effects->Show(look.Effect, piece.mPG.Cells->GetDefaultCoords(cell));
}

} // namespace

// Code that touches mGO relies on this test, since a piece can exist without a view.
bool PieceEffects::Shows(const PuzzleObject& piece) { return piece.mGO && !GetStageContext().PuzzleSkip; }

void PieceEffects::MakeBombEffect(PuzzleObject& piece) { Show(piece, Bomb, piece.mBoardPos); }
void PieceEffects::MakeBombAndStripeHEffect(PuzzleObject& piece, Cell cell) { Show(piece, BombAndStripeH, cell); }
void PieceEffects::MakeBombAndStripeVEffect(PuzzleObject& piece, Cell cell) { Show(piece, BombAndStripeV, cell); }
void PieceEffects::MakeHomingEffect(PuzzleObject& piece) { Show(piece, Homing, piece.mBoardPos); }
void PieceEffects::MakeMirrorBallEffect(PuzzleObject& piece, bool se) {
    Show(piece, se ? MirrorBall : QuietMirrorBall, piece.mBoardPos);
}
void PieceEffects::MakeSPMixBombxBombEffect(PuzzleObject& piece) { Show(piece, BombxBomb, piece.mBoardPos); }

void PieceEffects::MakeMirrorBallxMirrorBallEffect(PuzzleObject& piece) {
    // Only the ripple needs the test here. Show() is called in any case, because it also holds the
    // matches, for 2.2 seconds.
    if (Shows(piece)) piece.mPG.Waves->AddRipple(Ripples::RippleData::ShakeAll(0.026f, 1.6666666f));
    Show(piece, MirrorBallxMirrorBall, piece.mBoardPos);
}

// Both stripes share one sound, which is why it is played here and not through a Look. No matches
// are held.
void PieceEffects::MakeSPMixStripexStripeEffect(PuzzleObject& piece, Cell cell) {
    if (!Shows(piece)) return;
    piece.mPG.Crushes->MakeStripeHEffect(cell, false, false);
    piece.mPG.Crushes->MakeStripeVEffect(cell, false, false);
    Play(RC_SE_142);
}

// Shows three pairs of rockets side by side, the middle one first.
void PieceEffects::MakeSPMixBombxStripeEffectH(PuzzleObject& piece, Cell cell) {
    // The rockets fly along rows, so the neighbours differ in y: for cell.y = 4 the rows are 4, 5
    // and 3. The vertical version shifts x instead.
    for (const int32_t aside : {0, 1, -1}) piece.mPG.Crushes->MakeStripeHEffect({cell.x, cell.y + aside}, false, true);
}
void PieceEffects::MakeSPMixBombxStripeEffectV(PuzzleObject& piece, Cell cell) {
    for (const int32_t aside : {0, 1, -1}) piece.mPG.Crushes->MakeStripeVEffect({cell.x + aside, cell.y}, false, true);
}

void PieceEffects::MakeBoardSurfaceShineEffect(PuzzleObject& piece) {
    const Vector2Int size = piece.Data().Size();
    if (!Shows(piece) || size.x > 2 || size.y > 2) return; // larger pieces have no such effect
    // mBoardPos is the corner with the lowest x and y. A 2x2 piece at (3, 5) lights up (3, 5), (3,
    // 6), (4, 5) and (4, 6).
    for (int32_t x = 0; x < size.x; ++x)
        for (int32_t y = 0; y < size.y; ++y)
            piece.mPG.Crushes->MakeBoardSurfaceShineEffect(piece.mBoardPos + Vector2Int(x, y), 0);
}

// This and the following three ask only for a view and not for PuzzleSkip, so a glow can be turned
// off even after skipping has begun.
void PieceEffects::TrailEffect(PuzzleObject& piece, bool isOn) {
    if (piece.mGO) piece.mGO->TrailEffect(isOn);
}
void PieceEffects::SPSelectEffect(PuzzleObject& piece, bool enable) {
    if (piece.mGO) piece.mGO->SPSelectEffect(enable);
}
void PieceEffects::PreSPMixEffect(PuzzleObject& piece, bool enable) {
    if (piece.mGO) piece.mGO->PreSPMixEffect(enable);
}
void PieceEffects::ChangePieceSelectEffect(PuzzleObject& piece, bool enable) {
    if (piece.mGO) piece.mGO->ChangeSelectEffect(enable);
}
