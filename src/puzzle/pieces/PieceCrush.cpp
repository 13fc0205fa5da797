#include "puzzle/pieces/PieceCrush.h"

#include "assets/AddressableKeyEnum.h"
#include "core/define/Anime.h"
#include "core/define/PieceKind.h"
#include "puzzle/PuzzleUtil.h"
#include "puzzle/board/BoardCells.h"
#include "puzzle/define/Motion.h"
#include "puzzle/define/Tables.h"
#include "puzzle/effects/BoardCamera.h"
#include "puzzle/effects/CrushEffects.h"
#include "puzzle/gimmicks/Carpets.h"
#include "puzzle/pieces/PieceEffects.h"
#include "puzzle/pieces/PieceStates.h"
#include "puzzle/special/AreaCrush.h"
#include "puzzle/special/BoomerangTargeting.h"
#include "puzzle/stage/PuzzleAdapterBase.h"
#include "puzzle/stage/StageFlow.h"
#include "puzzle/stage/StageGoals.h"
#include "puzzle/stage/StageScore.h"

using namespace Define::Puzzle;
using STATE = PuzzleObject::STATE;
using Tail = PieceCrush::Tail;
using State = PieceCrush::State;
namespace Key = AddressableKeyEnum;

namespace {

constexpr float CrushAnimeTime = 10 / 60.0f;

bool IsByMonster(CRUSHREASON reason) {
    return reason == CRUSHREASON::MONSTER_ATTACK || reason == CRUSHREASON::MONSTER_ATTACK_EXPLOSION ||
           reason == CRUSHREASON::METEOR;
}

bool IsClicked(const PuzzleObject& piece) { return piece.mCrushInfo.mCrushReason == CRUSHREASON::SPECIALPIECE_CLICK; }

bool IsByEffect(const PuzzleObject& piece) { return piece.mCrushInfo.mCrushReason == CRUSHREASON::SPECIALPIECE_EFFECT; }

// Returns the parameters for a special piece that fires. Its cell stays empty for the time fallWait.
AreaCrush::Shot Fire(PuzzleObject& piece, float delay, float fallWait) {
    return {PieceCrush::NewShot(piece), &piece, delay, fallWait, piece.mCrushInfo.mIsCarpet};
}

void LayCarpet(PuzzleObject& piece, float delay) {
    if (piece.mCrushInfo.mIsCarpet) piece.mPG.Carpet->SpawnCarpet(piece.mBoardPos, delay);
}

void HitOverlay(PuzzleObject& piece, float fallWait) {
    piece.mPG.Crushes->CrushOverlay(piece.HitTrigger(), piece.mBoardPos, &piece, 0, fallWait, 1);
}

constexpr float StripeStep = 0.028f;

void FireStripe(PuzzleObject& piece, bool isVertical, float fallWait) {
    const AreaCrush::Shot shot = Fire(piece, 0, fallWait);
    if (isVertical) piece.mPG.Areas->CrushSP_StripeV(shot, piece.mBoardPos, StripeStep, true, 1);
    else piece.mPG.Areas->CrushSP_StripeH(shot, piece.mBoardPos, StripeStep, true, 1);
}

Tail Rocket(State& state) {
    PuzzleObject& piece = state.Piece;
    bool isVertical = piece.GetKind() == PO_KIND::ROCKET_V;
    if (IsClicked(piece) || IsByEffect(piece)) piece.mPG.Areas->MakeCrushSPCount(piece.GetKind(), piece.CellCoords());
    // A rocket that is hit by another rocket flies at a right angle to it.
    if (IsByEffect(piece) && piece.mCrushInfo.mCrushOption == static_cast<int32_t>(CRUSHOPTION::STRIPE_H))
        isVertical = true;
    if (IsByEffect(piece) && piece.mCrushInfo.mCrushOption == static_cast<int32_t>(CRUSHOPTION::STRIPE_V))
        isVertical = false;
    LayCarpet(piece, 0);
    constexpr float wait = 0.15f;
    if (piece.mCrushBonus) {
        (isVertical ? PieceEffects::MakeBombAndStripeVEffect : PieceEffects::MakeBombAndStripeHEffect)(piece,
                                                                                                       piece.mBoardPos);
        FireStripe(piece, isVertical, wait);
        HitOverlay(piece, 0);
        piece.mPG.Areas->CrushSP_Bomb(Fire(piece, 0, wait), piece.mBoardPos, 2, false);
    } else {
        if (isVertical) piece.mPG.Crushes->MakeStripeVEffect(piece.mBoardPos, true, false);
        else piece.mPG.Crushes->MakeStripeHEffect(piece.mBoardPos, true, false);
        FireStripe(piece, isVertical, wait);
        HitOverlay(piece, 0);
    }
    PieceStates::Remove(piece, wait);
    return Tail::Full;
}

Tail Bomb(State& state) {
    PuzzleObject& piece = state.Piece;
    const bool isTimed = piece.GetKind() == PO_KIND::BOMB_2;
    if (!isTimed && (IsClicked(piece) || IsByEffect(piece)))
        piece.mPG.Areas->MakeCrushSPCount(piece.GetKind(), piece.CellCoords());
    const Vector2Int at = piece.mBoardPos;
    if (piece.mCrushBonus) {
        LayCarpet(piece, 0);
        piece.mPG.Areas->CrushSP_Bomb(Fire(piece, 0, 0.5f), at, 2, false);
        HitOverlay(piece, 0);
        piece.mPG.Camera->BoardShake(1, 5, 0);
        if (piece.mCrushBonusKind != MBCRUSH_BONUS_KIND::NORMAL) {
            const bool isVertical = piece.mCrushBonusKind == MBCRUSH_BONUS_KIND::STRIPE_VERTICAL;
            (isVertical ? PieceEffects::MakeBombAndStripeVEffect : PieceEffects::MakeBombAndStripeHEffect)(piece, at);
            FireStripe(piece, isVertical, 0.5f);
        }
        PieceStates::Remove(piece, 0.5f);
        return Tail::Full;
    }
    PieceEffects::MakeBombEffect(piece);
    LayCarpet(piece, 0.05f);
    piece.mPG.Areas->CrushSP_Bomb(Fire(piece, 0.05f, 0.2f), at, isTimed ? piece.mBomb2Dist : 2, false);
    HitOverlay(piece, 0);
    piece.mPG.Camera->BoardShake(1, 5, 0.05f);
    if (isTimed) piece.UnregistContinurousTurnPO();
    PieceStates::Remove(piece, 0.2f);
    return Tail::Full;
}

Tail Horn(State& state) {
    PuzzleObject& piece = state.Piece;
    const CRUSHREASON reason = piece.mCrushInfo.mCrushReason;
    if (IsByEffect(piece) || reason == CRUSHREASON::SPECIALPIECE_EFFECT_RAINBOW) {
        // Horns only fire in a match or when the player taps them.
        LayCarpet(piece, NORMAL_CRUSH_FALLWAITTIME);
        HitOverlay(piece, NORMAL_CRUSH_FALLWAITTIME);
        return PieceCrush::BackToRest(state);
    }
    if (IsClicked(piece)) piece.mPG.Areas->MakeCrushSPCount(piece.GetKind(), piece.CellCoords());
    LayCarpet(piece, NORMAL_CRUSH_FALLWAITTIME);
    PieceEffects::MakeMirrorBallEffect(piece, true);
    const AreaCrush::Shot shot = Fire(piece, 1.5f, 0.5f);
    if (IsClicked(piece))
        piece.mPG.Crushes->CrushSide(shot.By, piece.mBoardPos, &piece, piece.GetKind(), 0, NORMAL_CRUSH_FALLWAITTIME,
                                     shot.carpet);
    piece.mPG.Areas->CrushSP_Horn(shot);
    HitOverlay(piece, NORMAL_CRUSH_FALLWAITTIME);
    PieceStates::Remove(piece, 2);
    return Tail::Full;
}

Tail Boomerang(State& state) {
    PuzzleObject& piece = state.Piece;
    if (IsClicked(piece) || IsByEffect(piece)) piece.mPG.Areas->MakeCrushSPCount(piece.GetKind(), piece.CellCoords());
    LayCarpet(piece, 0);
    AreaCrush::Shot shot = Fire(piece, 0, 0.15f);
    if (IsClicked(piece)) {
        PieceEffects::MakeHomingEffect(piece);
        piece.mPG.Boomerangs->CrushSP_HomingAround(shot, piece.mBoardPos);
    } else {
        PuzzleUtil::PlaySE(piece.mPG, Key::RC_SE_140);
    }
    HitOverlay(piece, 0.15f);
    shot.delaytime = 1.1f;
    piece.mPG.Boomerangs->CrushSP_BoomerangTarget(shot, 1);
    piece.mMatchID = 0;
    PieceStates::Remove(piece, 0.15f);
    return Tail::Full;
}

Tail LayeredOrTank(State& state) {
    const bool isTank = state.Piece.mCrushInfo.mCrushReason == CRUSHREASON::TANK;
    PieceCrush::Layer(state.Piece, isTank ? CRUSHREASON::TANK : CRUSHREASON::NONE);
    return Tail::Full;
}

Tail LooserChain(State& state) {
    PuzzleObject& piece = state.Piece;
    PieceCrush::Layer(piece, CRUSHREASON::NONE);
    if (PuzzleObject* held = piece.mPG.Cells->GetPuzzleObject(piece.mBoardPos, PO_LAYER::NORMAL)) {
        held->mMatchCheckRequest = true;
        held->mBoolWork0 = false;
    }
    return Tail::Full;
}

// A match beside the stone only counts if it has the same colour.
Tail Stone(State& state) {
    PuzzleObject& piece = state.Piece;
    const bool isSide = piece.mCrushInfo.mCrushReason == CRUSHREASON::SIDECRUSH;
    if (isSide && POColorTbl(piece.GetKind()) != piece.mCrushInfo.mSideCrushKind) return PieceCrush::BackToRest(state);
    if (PODamageTransTbl(piece.GetKind()) != PO_KIND::NONE) {
        piece.AddCrushScore();
        return LayeredOrTank(state);
    }
    piece.AddCrushNum(piece.GetKind(), piece.GetForm(), 1, true);
    piece.AddCrushScore();
    return PieceCrush::Plain(state);
}

Tail Trace(State& state) {
    PieceCrush::CountForGoal(state, 1.25f);
    PieceEffects::MakeCollectTraceEffect(state.Piece);
    return PieceCrush::Remove(state);
}

Tail Shell(State& state) {
    PieceCrush::FlyOrBurst(state.Piece);
    return PieceCrush::Remove(state);
}

using K = PO_KIND;
// Kinds without a row are crushed like plain coloured pieces.
const List<PieceCrush::Outcome> Outcomes = {
    {K::ROCKET_H, K::ROCKET_V, Rocket},
    {K::BOMB, K::BOMB, Bomb},
    {K::BOMB_2, K::BOMB_2, Bomb},
    {K::HORN_W, K::HORN_GRAY, Horn},
    {K::BOOMERANG, K::BOOMERANG, Boomerang},
    {K::WOODBOX1, K::WOODBOX1, PieceCrush::Plain},
    {K::WOODBOX2, K::WOODBOX3, LayeredOrTank},
    {K::GRASS1, K::GRASS1, PieceCrush::Plain},
    {K::GRASS2, K::GRASS3, PieceCrush::Layered},
    {K::VEGE_FIELD_02, K::VEGE_FIELD_03, PieceCrush::Layered, false},
    {K::SWAMP2, K::SWAMP3, PieceCrush::Layered},
    {K::SWAMP1, K::SWAMP1, PieceCrush::Plain},
    {K::CHAIN1, K::CHAIN1, PieceCrush::Capture},
    {K::CHAIN2, K::CHAIN2, LooserChain},
    {K::COLOR_STONE_R_1, K::COLOR_STONE_GRAY_3, Stone, false},
    {K::COLOR_STONE_R_4, K::COLOR_STONE_GRAY_4, Stone, false},
    {K::TRACE_X2Y1, K::TRACE_X3Y3, Trace, false},
    {K::SHELL, K::SHELL_X2Y1, Shell},
};

const PieceCrush::Outcome* Find(PO_KIND kind) {
    static const std::vector<const PieceCrush::Outcome*> ByKind = [] {
        std::vector<const PieceCrush::Outcome*> all(static_cast<size_t>(K::NUM));
        for (const auto* group : {&Outcomes, &PieceCrush::GimmickOutcomes(), &PieceCrush::MonsterOutcomes()})
            for (const PieceCrush::Outcome& row : *group)
                for (auto i = static_cast<size_t>(row.First); i <= static_cast<size_t>(row.Last); ++i) all[i] = &row;
        return all;
    }();
    return ByKind.at(static_cast<size_t>(kind));
}

} // namespace

Trigger PieceCrush::NewShot(const PuzzleObject& piece) {
    Trigger by = piece.HitTrigger();
    by.mCrushID = PuzzleUtil::GetCrushUniqueNumber();
    return by;
}

void PieceCrush::Hit(PuzzleObject& piece) {
    State state{piece};
    const CRUSHREASON reason = piece.mCrushInfo.mCrushReason;
    if (IsByMonster(reason)) {
        Remove(state);
        if (reason != CRUSHREASON::MONSTER_ATTACK)
            piece.mPG.Crushes->MakeCrushExplosion(piece, reason == CRUSHREASON::METEOR);
        return;
    }
    const Outcome* outcome = Find(piece.GetKind());
    const bool isNeverCounted = piece.IsCrayon || piece.IsBubbleMaker || piece.IsColorJamCookie || piece.IsBanana ||
                                piece.IsActionPiece || piece.GetKind() == K::DEADLEAVES_BG;
    if (outcome ? outcome->IsCounted && !piece.IsActionPiece : !isNeverCounted) CountOnEntry(state);

    const Tail tail = outcome ? outcome->Act(state) : Default(state);
    if (tail == Tail::None) return;
    if (state.Jewels > 0) PieceEffects::MakeJewelEffect(piece, state.Jewels);
    if (piece.IsEventToken) piece.CrashEventTokenDisplay();
    piece.AddPlayerAttackGauge();
    if (reason != CRUSHREASON::NORMAL && tail != Tail::NoShine) PieceEffects::MakeBoardSurfaceShineEffect(piece);
}

void PieceCrush::CountOnEntry(State& state) {
    PuzzleObject& piece = state.Piece;
    const PO_KIND kind = piece.GetKind();
    const bool isMaterial = piece.mMaterialID != 0;
    state.Inhaled = !isMaterial && piece.mPG.Goals->IsInhaled(kind);
    const int32_t materials = piece.AddCrushNum(kind, piece.GetForm(), 1, !isMaterial);
    if (isMaterial) state.Materials = materials;
    piece.AddCrushScore();
    if (state.Inhaled) {
        piece.mPG.Score->AddConditionKindDisplayAddNums(kind, 1, PuzzleObject::COLLECTS_TIME_TOTAL);
        state.IsDisplayed = true;
    }
    if (piece.IsSP() && piece.mPG.Flow->mClearBonusDoing) state.Jewels = piece.GetClearBonusJewelNum(kind);
}

Tail PieceCrush::Default(State& state) {
    PuzzleObject& piece = state.Piece;
    const CRUSHREASON reason = piece.mCrushInfo.mCrushReason;
    if (reason == CRUSHREASON::NORMAL || reason == CRUSHREASON::SPECIALPIECE_EFFECT_RAINBOW)
        piece.CrushSide(By(piece), 0, 0, piece.GetKind());
    piece.mPG.Crushes->CrushOverlay(By(piece), piece.mBoardPos, &piece, 0, 0, piece.mCrushInfo.mCrushDamage);
    float wait = 0;
    if (state.Materials >= 0 || state.Inhaled) {
        if (state.Inhaled) FlyOrBurst(piece);
        else if (!PieceEffects::MakeCollectMaterialEffect(piece, state.Materials)) ShowCrush(piece);
        piece.SetDisplay(false);
    } else {
        if (piece.mPG.PuzzleAdapter) piece.mPG.PuzzleAdapter->ShowCrush(piece);
        piece.ChangeAnime(static_cast<int32_t>(Define::Anime::PO_ANIMIDX::CRUSH), {}, true);
        wait = CrushAnimeTime;
    }
    piece.Dying();
    piece.ChangeState(STATE::DESTROYWAIT, std::max(piece.mCrushAfterWaitTimer, wait));
    return Tail::Full;
}

Tail PieceCrush::Plain(State& state) {
    ShowCrush(state.Piece);
    return Remove(state);
}

Tail PieceCrush::Layered(State& state) {
    Layer(state.Piece, CRUSHREASON::NONE);
    return Tail::Full;
}

Tail PieceCrush::Capture(State& state) {
    Plain(state);
    ReleaseBelow(state.Piece);
    return Tail::Full;
}

Tail PieceCrush::Remove(State& state) {
    PieceStates::Remove(state.Piece, state.Piece.mCrushAfterWaitTimer);
    return Tail::Full;
}

Tail PieceCrush::RemoveSlowly(State& state) {
    state.Piece.Dying();
    state.Piece.ChangeState(STATE::DESTROYWAIT, CrushAnimeTime);
    return Tail::Full;
}

void PieceCrush::Release(PuzzleObject& piece) {
    piece.mIsCrushProcessing = piece.mCrushed = false;
    piece.mIsMovable = !piece.mCoverd;
}

void PieceCrush::Continue(PuzzleObject& piece, STATE rest) {
    Release(piece);
    if (piece.mCrushInfo.mCrushDamage >= 2) {
        --piece.mCrushInfo.mCrushDamage;
        piece.mIsCrushProcessing = true;
        return piece.ChangeState(STATE::CRUSHWAIT, PuzzleObject::MULTIPLE_CRUSH_WAIT_TIME);
    }
    piece.ChangeState(rest);
}

Tail PieceCrush::BackToRest(State& state) {
    Release(state.Piece);
    state.Piece.ChangeState(STATE::STAY);
    return Tail::Full;
}

void PieceCrush::Layer(PuzzleObject& piece, CRUSHREASON reason, bool showCrush) {
    Release(piece);
    if (showCrush) ShowCrush(piece);
    piece.OnChangeKindRequest({.By = NewShot(piece),
                               .Kind = PODamageTransTbl(piece.GetKind()),
                               .mCrushReason = reason,
                               .PieceAnime = false,
                               .mCrushDamage = piece.mCrushInfo.mCrushDamage});
}

void PieceCrush::Peel(PuzzleObject& piece) {
    const PO_KIND below = PODamageTransTbl(piece.GetKind());
    ShowCrush(piece);
    if (below != PO_KIND::NONE) piece.SetKind(below);
    Continue(piece);
}

void PieceCrush::ReleaseBelow(PuzzleObject& piece) {
    PuzzleObject* held = piece.mPG.Cells->GetPuzzleObject(piece.mBoardPos, PO_LAYER::NORMAL);
    if (!held) return;
    held->mIsMovable = held->mMatchCheckRequest = true;
    held->mCapturedKind = PO_KIND::NONE;
    held->mBoolWork0 = false;
}

void PieceCrush::Count(PuzzleObject& piece) {
    piece.AddCrushNum(piece.GetKind(), piece.GetForm(), 1, true);
    piece.AddCrushScore();
}

void PieceCrush::CountForGoal(State& state, float displayAfter) {
    PuzzleObject& piece = state.Piece;
    Count(piece);
    if (!state.IsDisplayed) piece.mPG.Score->AddConditionKindDisplayAddNums(piece.GetKind(), 1, displayAfter);
}

void PieceCrush::FlyOrBurst(PuzzleObject& piece) {
    if (!PieceEffects::MakeCollectEffectS(piece)) ShowCrush(piece);
}

void PieceCrush::ShowCrush(PuzzleObject& piece, int32_t option) { piece.mPG.Crushes->MakeCrushEffect(&piece, option); }
