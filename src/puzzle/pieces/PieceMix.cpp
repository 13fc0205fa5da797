// Mixes of two special pieces. The piece that was moved fires for both.
#include "assets/AddressableKeyEnum.h"
#include "core/define/PieceKind.h"
#include "puzzle/PuzzleUtil.h"
#include "puzzle/effects/BoardCamera.h"
#include "puzzle/effects/CrushEffects.h"
#include "puzzle/gimmicks/Carpets.h"
#include "puzzle/pieces/PieceCrush.h"
#include "puzzle/pieces/PieceEffects.h"
#include "puzzle/pieces/PieceStates.h"
#include "puzzle/special/AreaCrush.h"
#include "puzzle/special/BoomerangTargeting.h"
#include "puzzle/stage/StageClock.h"

using namespace Define::Puzzle;
using STATE = PuzzleObject::STATE;
namespace Key = AddressableKeyEnum;

namespace {

const List<PO_KIND> MillorBallxStripeTbl = {PO_KIND::ROCKET_H, PO_KIND::ROCKET_V};
const List<PO_KIND> MillorBallxBombTbl = {PO_KIND::BOMB};
const List<PO_KIND> MillorBallxHomingTbl = {PO_KIND::BOOMERANG};

// Fires the mix. Returns how long the piece stays.
float FireMix(PuzzleObject& piece) {
    // All cases share one shot and change its times between the calls, so the order of assignments
    // and calls matters. The returned time becomes the wait of SPMIXAFTERWAIT. The crushes carry
    // their own delays and do not depend on it.
    PuzzleGame& game = piece.mPG;
    const Vector2Int at = piece.mBoardPos;
    const PuzzleObject* partner = piece.mSPMixBind;
    AreaCrush::Shot shot{PieceCrush::NewShot(piece), &piece, 0, 0.5f, piece.mCrushInfo.mIsCarpet};
    const auto overlay = [&](Vector2Int cell, float delay, float fallWait) {
        game.Crushes->CrushOverlay(piece.HitTrigger(), cell, &piece, delay, fallWait, 1);
    };
    // Leaves delaytime at 1.1 seconds after the crush around the cell, so that the boomerang call
    // that follows in each case starts later than this crush.
    const auto flyFrom = [&](Vector2Int cell) {
        PieceEffects::MakeHomingEffect(piece);
        game.Boomerangs->CrushSP_HomingAround(shot, cell);
        shot.delaytime = 1.1f;
    };
    const bool isBoomerang = piece.GetKind() == PO_KIND::BOOMERANG;
    switch (piece.mSPMixKind) {
        case PO_SPMIXKIND::ROCKETxBOOMERANG: {
            flyFrom(at);
            // Either of the two pieces may be the one that was moved. If this one is the
            // boomerang, the direction of the line comes from the partner. Without a partner the
            // kind stays BOOMERANG, which counts as not vertical.
            const PO_KIND rocket = isBoomerang && partner ? partner->GetKind() : piece.GetKind();
            game.Boomerangs->CrushSP_HomingTarget_SPMixStripe(shot, rocket == PO_KIND::ROCKET_V);
            overlay(at, 0, 0.5f);
            return 0.5f;
        }
        case PO_SPMIXKIND::BOMBxROCKET: {
            PieceEffects::MakeSPMixBombxStripeEffectH(piece, at);
            shot.fallwaittime = 0.8f;
            game.Areas->CrushSPMix_BombxStripeH(shot, at);
            overlay(at, 0, 0.8f);
            PuzzleObject* view = &piece;
            // The vertical effect starts with the vertical crush, which gets the same 0.5 seconds
            // below. The cell is captured by value because the callback runs after this function
            // has returned.
            game.Clock->AddPuzzleInvoke(0.5f,
                                        {&game, [view, at] { PieceEffects::MakeSPMixBombxStripeEffectV(*view, at); }});
            // The vertical part has a delay of 0.5 and a fall wait of 0.3 seconds, which adds up
            // to the 0.8 seconds of the horizontal part.
            shot.delaytime = 0.5f;
            shot.fallwaittime = 0.3f;
            game.Areas->CrushSPMix_BombxStripeV(shot, at);
            PuzzleUtil::PlaySE(game, Key::RC_SE_143);
            return 0;
        }
        case PO_SPMIXKIND::BOMBxBOMB: {
            // The crush, the hit on the overlay and the shaking of the board all use this delay,
            // so they must be changed together.
            constexpr float growing = 1.633333f;
            PieceEffects::MakeSPMixBombxBombEffect(piece);
            shot.delaytime = growing;
            shot.fallwaittime = 0;
            game.Areas->CrushSP_Bomb(shot, at, 4, true);
            overlay(at, growing, 0);
            game.Camera->BoardShake(1.5f, 10, growing);
            return 0;
        }
        case PO_SPMIXKIND::BOMBxBOOMERANG:
            // The flight starts where the boomerang is: in this piece's cell if it is the
            // boomerang itself, otherwise in the cell that triggered the mix.
            flyFrom(isBoomerang ? at : piece.mCrushInfo.mTrgPos);
            game.Boomerangs->CrushSP_BoomerangTarget_SPMixBomb(shot);
            overlay(at, 0, 0.5f);
            return 0.5f;
        case PO_SPMIXKIND::BOOMERANGxBOOMERANG:
            flyFrom(at);
            overlay(at, 0, 0.5f);
            // The partner's cell gets its own crush without delay. Afterwards delaytime must
            // return to 1.1, or the final boomerang call would start too early.
            if (partner) {
                shot.delaytime = 0;
                game.Boomerangs->CrushSP_HomingAround(shot, partner->mBoardPos);
                overlay(partner->mBoardPos, 0, 0.5f);
                shot.delaytime = 1.1f;
            }
            game.Boomerangs->CrushSP_BoomerangTarget(shot, 3);
            return 0.5f;
        case PO_SPMIXKIND::HORNxROCKET:
        case PO_SPMIXKIND::HORNxBOMB:
        case PO_SPMIXKIND::HORNxBOOMERANG: {
            // The list names the kinds that the horn's mix hands on: both rocket directions, the
            // bomb or the boomerang.
            const List<PO_KIND>& into = piece.mSPMixKind == PO_SPMIXKIND::HORNxROCKET ? MillorBallxStripeTbl
                                        : piece.mSPMixKind == PO_SPMIXKIND::HORNxBOMB ? MillorBallxBombTbl
                                                                                      : MillorBallxHomingTbl;
            PieceEffects::MakeMirrorBallEffect(piece, false);
            // This delay and the afterdelaytime of 0.5 add up to 2 seconds, which is also the fall
            // wait of the overlay and the time that the piece stays.
            shot.delaytime = 1.5f;
            game.Areas->CrushSP_HornxOther(shot, {.colorkind = piece.mSPMixMirrorBallColor,
                                                  .kinds = into,
                                                  .afterdelaytime = 0.5f,
                                                  .mirrorballeffect = true,
                                                  .se = true,
                                                  .sekey = Key::RC_SE_141});
            overlay(at, 0, 2);
            piece.mMatchID = 0;
            return 2;
        }
        case PO_SPMIXKIND::HORNxHORN:
            PieceEffects::MakeMirrorBallxMirrorBallEffect(piece);
            shot.delaytime = PuzzleObject::TIME_RAINBOW_DOUBLE_CRUSH_TIME;
            game.Areas->CrushSP_HornxHorn(shot, at);
            overlay(at, 0, 0.5f);
            return 0.5f;
        default:
            // Handles every mix that has no case above, as two rockets crossing in this cell.
            PieceEffects::MakeSPMixStripexStripeEffect(piece, at);
            game.Areas->CrushSPMix_StripexStripe(shot, at);
            overlay(at, 0, 0.5f);
            return 0.5f;
    }
}

} // namespace

void PieceStates::SPMixWait(PuzzleObject& piece, float dt) {
    const bool isWaiting = IsWaiting(piece, dt);
    PuzzleObject* self = &piece;
    piece.mPG.Clock->AddPuzzleInvoke(0.2f, {&piece.mPG, [self] { self->AddPlayerAttackGauge(); }});
    if (!isWaiting) piece.ChangeState(STATE::SPMIX, 0.35f);
}

// The piece is counted and scored before FireMix. The group may be null, in which case neither the
// shared points nor the carpet are made.
void PieceStates::SPMix(PuzzleObject& piece, float dt) {
    if (IsWaiting(piece, dt)) return;
    piece.AddCrushNum(piece.GetKind(), piece.GetForm(), 1, true);
    piece.AddCrushScore();
    const Shared<PieceList> group = piece.mCrushInfo.mScoreTimmingPOs;
    if (group) piece.mPG.Areas->MakeCrushSPCount(*group);
    const float wait = FireMix(piece);
    // The carpet spreads under each piece of the group, not only under the two cells of the mix.
    if (piece.mCrushInfo.mIsCarpet && group)
        for (const PuzzleObject* member : *group) piece.mPG.Carpet->SpawnCarpet(member->mBoardPos, 0);
    // For two bombs the piece is not hidden here, as their crush only comes after 1.63 seconds. In
    // all other mixes the effects replace it at once.
    if (piece.mSPMixKind != PO_SPMIXKIND::BOMBxBOMB) piece.SetDisplay(false);
    piece.ChangeState(STATE::SPMIXAFTERWAIT, wait);
}

// Leaving the mix states also frees the partner, which stays in PieceStates::Material for as long
// as IsSPMixState is true for this piece.
void PieceStates::SPMixAfterWait(PuzzleObject& piece, float dt) {
    if (IsWaiting(piece, dt)) return;
    piece.Dying();
    piece.ChangeState(STATE::DESTROYWAIT, 0);
}
