// The outcomes of hits on the pieces of monsters, and on monsters that live on the board.
#include "core/define/PieceKind.h"
#include "puzzle/board/BoardCells.h"
#include "puzzle/board/Hints.h"
#include "puzzle/boosters/ComboRush.h"
#include "puzzle/define/Tables.h"
#include "puzzle/effects/BoardCamera.h"
#include "puzzle/gimmicks/BoardActors.h"
#include "puzzle/pieces/PieceCrush.h"
#include "puzzle/pieces/PieceEffects.h"
#include "puzzle/pieces/PieceGimmick.h"
#include "puzzle/stage/StageGoals.h"
#include "puzzle/stage/StageScore.h"
#include "session/StageContext.h"

using namespace Define::Puzzle;
using K = PO_KIND;
using STATE = PuzzleObject::STATE;
using Tail = PieceCrush::Tail;
using State = PieceCrush::State;

namespace {

// Passes the hit on to another piece, unless that is already being hit.
bool PassOn(const PuzzleObject& piece, Vector2Int cell, PO_LAYER layer, CRUSHREASON reason, int32_t damage,
            int32_t option = -1) {
    // False means that nobody took the hit: the cell is empty on that layer, its piece is already
    // being crushed, or OnCrushRequest() turned the request down. Needle() relies on this result.
    // The request carries the trigger of the piece that passes the hit on, so both hits count as
    // one cause.
    PuzzleObject* other = piece.mPG.Cells->GetPuzzleObject(cell, layer);
    return other && !other->IsCrushing() &&
           other->OnCrushRequest({.By = piece.HitTrigger(),
                                  .mCrushReason = reason,
                                  .mCrushPos = cell,
                                  .CanAddtive = true,
                                  .mCrushOption = option,
                                  .mCrushDamage = damage});
}

Tail Crack(State& state) {
    PieceCrush::Remove(state);
    return Tail::NoShine;
}

Tail Charcoal(State& state) {
    PieceCrush::Plain(state);
    // The hit on the overlay comes whatever the reason of the crush was, unlike in Poison(). It
    // deals 2 damage instead of 1.
    PassOn(state.Piece, state.Piece.mBoardPos, PO_LAYER::OVERLAY, CRUSHREASON::NORMAL, 2);
    return Tail::Full;
}

// Removes the poisoned piece too, unless the poison has only worn off.
Tail Poison(State& state) {
    PieceCrush::Plain(state);
    // Without a reason there was no attack, and the piece below is spared.
    // PieceGimmick::CrushWithMonster() crushes poison this way, so beating the monster cures its
    // victims.
    if (state.Piece.mCrushInfo.mCrushReason == CRUSHREASON::NONE) return Tail::None;
    PassOn(state.Piece, state.Piece.mBoardPos, PO_LAYER::NORMAL, CRUSHREASON::MONSTER_ATTACK, 1);
    return Tail::Full;
}

Tail Needle(State& state) {
    PuzzleObject& piece = state.Piece;
    // Comes first because the target has to go in both cases. Only then does the reason decide
    // whether the needle also strikes the piece below it.
    PieceCrush::Remove(state);
    if (piece.mCrushInfo.mCrushReason == CRUSHREASON::NONE) return Tail::None;
    PieceCrush::ShowCrush(piece);
    // The hint is reset only if a piece below really took the hit.
    if (PassOn(piece, piece.mBoardPos, PO_LAYER::NORMAL, CRUSHREASON::MONSTER_ATTACK_EXPLOSION, 1))
        piece.mPG.Appeals->ResetAppealSpHint(true);
    return Tail::Full;
}

// The slime bursts, together with the pieces above it.
Tail Slime(State& state) {
    PuzzleObject& piece = state.Piece;
    PieceCrush::Release(piece);
    // Stops at 0 because CrushWithMonster() sets the points of a slime to 0 before its hit, which
    // would otherwise give -1.
    piece.mHp = std::max(piece.mHp - 1, 0);
    PieceGimmick::ShowHit(piece);
    if (piece.mHp < 1) piece.Dying();
    // A POWER_SLIME starts with 2 points: the first hit leaves 1 and it stays, the second leaves 0
    // and it is destroyed. A SLIME has 1 and goes at once. The burst below follows each hit that
    // has a reason, even if the slime survives.
    piece.ChangeState(piece.mHp < 1 ? STATE::DESTROYWAIT : STATE::STAYWAIT);
    // Has to come after the change of state: the slime of a beaten monster still disappears, but
    // without a burst that hurts its neighbours.
    if (piece.mCrushInfo.mCrushReason == CRUSHREASON::NONE) return Tail::None;
    PieceCrush::ShowCrush(piece);
    // Only the shaking and the ring depend on PuzzleSkip. The hits below have to come in any case,
    // or a stage without graphics would end differently.
    if (!GetStageContext().PuzzleSkip) {
        piece.mPG.Camera->BoardShake(0.75f, 30, 0);
        piece.mPG.Combos->SetFloatRing(piece.mBoardPos, 4, 0.74f, 2);
    }
    // The index is also sent as the option, which tells the piece which of the four cells was
    // struck. A piece that is already being crushed when its turn comes is left out by PassOn().
    for (int32_t i = 0; i < 4; ++i)
        PassOn(piece, piece.mBoardPos + IDX_X2Y2[i], PO_LAYER::NORMAL, CRUSHREASON::MONSTER_ATTACK_EXPLOSION, 1, i);
    return Tail::Full;
}

Tail Sturdy(State& state) {
    PuzzleObject& piece = state.Piece;
    piece.mHp = std::max(piece.mHp - 1, 0);
    PieceGimmick::ShowHit(piece);
    PieceCrush::ShowCrush(piece);
    // A MEGA_ROCK_FALL starts with 3 points, so two hits end in Continue() and the third is
    // counted and removes it.
    if (piece.mHp < 1) {
        piece.AddCrushNum(piece.GetKind(), piece.GetForm(), 1, true);
        PieceCrush::RemoveSlowly(state);
        return Tail::None;
    }
    PieceCrush::Continue(piece);
    return piece.mState == STATE::CRUSHWAIT ? Tail::None : Tail::Full;
}

// For monsters on the board. A beaten monster keeps its cells until its fall is over.
Tail Monster(State& state) {
    PuzzleObject& piece = state.Piece;
    // A monster without points skips all this. Otherwise a late hit would bring it to -1, and a
    // GRAKK could be counted twice.
    if (piece.mHp > 0) {
        --piece.mHp;
        PieceGimmick::ShowHit(piece);
        PieceEffects::MakeDamageDisplay(piece, 1);
        PieceCrush::ShowCrush(piece);
        if (piece.mHp < 1) {
            // Of the kinds that come here, only GRAKK is counted, and only while the stage wants
            // more of them. The others are just destroyed.
            if (piece.GetKind() == K::GRAKK && piece.mPG.Goals->IsWanted(PO_CONDITION_KIND::GRAKK) &&
                !piece.mPG.Goals->IsReached(PO_CONDITION_KIND::GRAKK)) {
                piece.AddCrushNum(piece.GetKind(), piece.GetForm(), 1, true);
                piece.mPG.Score->AddConditionKindDisplayAddNums(piece.GetKind(), 1, 1.5f);
            }
            piece.Dying();
            piece.ChangeState(STATE::DESTROYWAIT, PieceGimmick::MonsterEndTime);
            return Tail::Full;
        }
    }
    PieceCrush::Continue(piece, STATE::STAY);
    return Tail::Full;
}

// A burrowlet can only be caught while it looks out of the ground.
Tail Burrowlet(State& state) {
    PuzzleObject& piece = state.Piece;
    PieceCrush::Release(piece);
    // One that has no points left has been caught already, so it is neither counted nor sent
    // flying again.
    if (piece.mHp < 1) {
        piece.ChangeState(STATE::STAYWAIT);
        return Tail::Full;
    }
    --piece.mHp;
    piece.mGimmick.WasHit = true;
    PieceGimmick::ShowHit(piece);
    // A BURROWLET_IN starts with 2 points: the first hit leaves 1 and ends here, the second
    // catches it.
    if (piece.mHp > 0) {
        PieceCrush::ShowCrush(piece);
        PieceCrush::Continue(piece);
        return Tail::Full;
    }
    // The copy is made while the piece is still displayed. Without a view the flight takes 0
    // seconds, and the goal is then given a delay of just 0.1.
    const float flight = PieceEffects::MakeCollectBurrowletEffect(piece);
    PieceCrush::CountForGoal(state, flight + 0.1f);
    piece.SetDisplay(false);
    piece.mIsCrushProcessing = true;
    piece.ChangeState(STATE::COLLECT, piece.mCrushAfterWaitTimer);
    return Tail::Full;
}

Tail HellFire(State& state) {
    PuzzleObject& piece = state.Piece;
    PieceCrush::ShowCrush(piece);
    // The points are only read here, not lowered. CrushWithMonster() sets them to 0 before its
    // hit, which therefore ends in the destruction below.
    if (piece.mHp > 0) {
        PieceCrush::Layer(piece, CRUSHREASON::NONE, false);
        return Tail::Full;
    }
    piece.AddCrushNum(piece.GetKind(), piece.GetForm(), 1, true);
    piece.Dying();
    piece.ChangeState(STATE::DESTROYWAIT);
    return Tail::Full;
}

// The snowman melts, unless a tank is already on its cells.
Tail Snowman(State& state) {
    PuzzleObject& piece = state.Piece;
    if (piece.mCrushInfo.mCrushReason == CRUSHREASON::TANK) return PieceCrush::Remove(state);
    // CrushSnowMan() takes over from here, so no tail is asked for.
    piece.mPG.Actors->CrushSnowMan(piece, true);
    return Tail::None;
}

Tail Predation(State& state) {
    PieceCrush::ShowCrush(state.Piece, state.Piece.mCrushInfo.mCrushOption);
    return PieceCrush::Remove(state);
}

} // namespace

// Each row holds the first and last kind of a range and the function that handles it, so the order
// of PO_KIND matters for rows with two different kinds. The list is built on the first call and
// lives until the program ends, so callers may keep the reference.
const List<PieceCrush::Outcome>& PieceCrush::MonsterOutcomes() {
    static const List<Outcome> outcomes = {
        {K::FRAME_BREATH, K::FRAME_BREATH, Plain},
        {K::ONIBI_1, K::ONIBI_2, Plain},
        {K::SNOW_BALL, K::SNOW_BALL, Plain},
        {K::MUD, K::MUD, Plain},
        {K::SLIME_BULLET, K::SLIME_BULLET, Plain},
        {K::CRACK_GROUND, K::CRACK_GROUND, Crack},
        {K::GRAND_ROAR, K::GRAND_ROAR, Crack},
        {K::WATER_BULLET, K::WATER_BULLET, Capture},
        {K::BUBBLE, K::BUBBLE, Capture},
        {K::PARALYSIS, K::PARALYSIS, Capture},
        {K::BLADE_FALL, K::BLADE_FALL, Capture},
        {K::CHARCOAL, K::CHARCOAL, Charcoal},
        {K::POISON, K::POISON, Poison},
        {K::NEEDLE_TARGET, K::NEEDLE_TARGET, Needle},
        {K::SLIME, K::SLIME, Slime},
        {K::POWER_SLIME, K::POWER_SLIME, Slime},
        {K::MEGA_ROCK_FALL, K::MEGA_ROCK_FALL, Sturdy},
        {K::COVER_ACT1_X2Y2, K::COVER_ACT1_X2Y2, Sturdy},
        {K::COVER_FLARNOX, K::COVER_FLARNOX, Sturdy},
        {K::SNOW_MAN, K::SNOW_MAN, Snowman, false},
        {K::WATER_VORTEX, K::WATER_VORTEX, Sturdy},
        {K::DRAGON_BUG, K::DRAGON_BUG, Monster, false},
        {K::SUPERCELL_STORM, K::SUPERCELL_STORM, Monster, false},
        {K::GRAKK, K::GRAKK, Monster, false},
        {K::BURROWLET, K::BURROWLET_IN, Burrowlet, false},
        {K::HELLFIRE, K::HELLFIRE, HellFire},
        {K::PREDATION, K::PREDATION, Predation},
    };
    return outcomes;
}
