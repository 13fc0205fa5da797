// The outcomes of hits on gimmicks: ores, berries, machines, flags, pies and gimmicks that move.
#include "core/define/PieceKind.h"
#include "puzzle/board/BoardCells.h"
#include "puzzle/define/Tables.h"
#include "puzzle/gimmicks/BlockGroups.h"
#include "puzzle/gimmicks/Gimmicks.h"
#include "puzzle/pieces/PieceCrush.h"
#include "puzzle/pieces/PieceEffects.h"
#include "puzzle/pieces/PieceGimmick.h"
#include "puzzle/pieces/PuzzleObjectGO.h"
#include "puzzle/stage/StageFlow.h"
#include "puzzle/stage/StageGoals.h"
#include "puzzle/stage/StageScore.h"
#include "puzzle/stage/StageTurns.h"

using namespace Define::Puzzle;
using K = PO_KIND;
using STATE = PuzzleObject::STATE;
using Tail = PieceCrush::Tail;
using State = PieceCrush::State;

namespace {

constexpr float FlyTime = PuzzleObject::COLLECTS_TIME_TOTAL;

void LoseHp(PuzzleObject& piece) {
    piece.mHp = std::max(piece.mHp - 1, 0);
    PieceGimmick::ShowHit(piece);
}

// The piece stays, and takes the remaining hits.
Tail GoOn(State& state) {
    PieceCrush::Continue(state.Piece);
    return Tail::Full;
}

Tail Rest(State& state) {
    PieceCrush::Release(state.Piece);
    state.Piece.ChangeState(STATE::STAYWAIT);
    return Tail::Full;
}

Tail Ore(State& state) {
    PuzzleObject& piece = state.Piece;
    LoseHp(piece);
    PieceCrush::Count(piece);
    if (PODamageTransTbl(piece.GetKind()) != K::NONE) {
        PieceCrush::Peel(piece);
        return Tail::Full;
    }
    if (piece.GetKind() == K::ORE_EXISTENCE_01) PieceEffects::MakeCollectEffectS(piece);
    PieceCrush::ShowCrush(piece);
    return PieceCrush::RemoveSlowly(state);
}

Tail BlueBerry(State& state) {
    PuzzleObject& piece = state.Piece;
    LoseHp(piece);
    if (piece.GetKind() != K::BLUE_BERRY_01) {
        piece.AddCrushScore();
        PieceCrush::Peel(piece);
        return Tail::Full;
    }
    PieceCrush::CountForGoal(state, FlyTime);
    PieceEffects::MakeCollectEffectS(piece);
    PieceCrush::ShowCrush(piece);
    return PieceCrush::RemoveSlowly(state);
}

Tail VegeField(State& state) {
    PieceCrush::CountForGoal(state, FlyTime);
    PieceEffects::MakeCollectEffectS(state.Piece);
    return PieceCrush::Plain(state);
}

// Each hit picks a berry.
Tail BerryBush(State& state) {
    PuzzleObject& piece = state.Piece;
    LoseHp(piece);
    PieceEffects::MakeCollectEffectS(piece);
    if (piece.mHp < 1) {
        piece.Dying();
        piece.ChangeState(STATE::DESTROYWAIT, 0.5f);
        return Tail::Full;
    }
    GoOn(state);
    if (piece.mState == STATE::STAYWAIT) piece.mIsCrushProcessing = !piece.mAddtiveCrushInfos.IsEmpty();
    return Tail::Full;
}

Tail BalloonMaker(State& state) {
    PuzzleObject& piece = state.Piece;
    constexpr auto Goal = PO_CONDITION_KIND::BALLOON_MAKER;
    if (piece.mPG.Goals->Needed(Goal) >= piece.mPG.Score->mConditionCrushNums[static_cast<int32_t>(Goal)]) {
        PieceGimmick::ShowHit(piece);
        PieceEffects::MakeCollectEffectS(piece);
        // When the goal is reached, all balloon makers fall asleep.
        if (piece.mPG.Goals->IsReached(Goal))
            for (const PuzzleObject* maker : piece.mPG.Cells->GetPuzzleObjects(K::BALLOON_MAKER, PO_LAYER::NORMAL))
                if (maker->mGO) maker->mGO->ResetDisplay();
    }
    return GoOn(state);
}

// A machine acts at the end of the turn in which it has taken all its hits. Further hits have no effect until then.
// After a win, no turn ends any more, so machines must not be charged: the win would wait for them.
Tail Machine(State& state) {
    PuzzleObject& piece = state.Piece;
    const StageFlow& flow = *piece.mPG.Flow;
    if ((flow.mClinchedWin && piece.GetKind() != K::SEED_MAKER) || piece.mPG.Gadgets->IsActionRequested(piece))
        return Rest(state);
    if (piece.mHp > 0) LoseHp(piece);
    if (piece.mHp < 1) {
        piece.mCrushInfo.mCrushDamage = 1;
        if (piece.mPG.Gadgets->RequestAction(piece)) piece.mPG.Turns->mTurnProcessCheckRequest = true;
    }
    return GoOn(state);
}

Tail Flag(State& state) {
    PuzzleObject& piece = state.Piece;
    const CRUSHREASON reason = piece.mCrushInfo.mCrushReason;
    const bool isOwnColor =
        reason == CRUSHREASON::SIDECRUSH && PieceGimmick::TakesSideCrush(piece, piece.mCrushInfo.mSideCrushKind);
    if (!isOwnColor && reason != CRUSHREASON::SPECIALPIECE_EFFECT && reason != CRUSHREASON::TANK) {
        PieceCrush::BackToRest(state);
        return Tail::NoShine;
    }
    PieceCrush::CountForGoal(state, FlyTime);
    PieceCrush::FlyOrBurst(piece);
    return PieceCrush::Remove(state);
}

// The piece throws a blindfold over a part of the board.
Tail Blindfolder(State& state) {
    state.Piece.mPG.Gadgets->RequestAction(state.Piece);
    state.Piece.Dying();
    state.Piece.ChangeState(STATE::DESTROYWAIT);
    return Tail::Full;
}

Tail Snoutle(State& state) {
    PuzzleObject& piece = state.Piece;
    if (piece.mGimmick.IsClearCondition) {
        PieceCrush::BackToRest(state);
        return Tail::None;
    }
    PieceCrush::CountForGoal(state, FlyTime);
    piece.mGimmick.IsClearCondition = piece.mPG.Goals->IsReached(PO_CONDITION_KIND::SNOUTLE);
    PieceGimmick::ShowHit(piece);
    PieceEffects::MakeCollectEffectS(piece);
    return GoOn(state);
}

Tail Block(State& state) {
    PuzzleObject& piece = state.Piece;
    LoseHp(piece);
    if (piece.mHp < 1) {
        piece.mPG.Blocks->CrushBlockGroup(&piece);
        return PieceCrush::Remove(state);
    }
    GoOn(state);
    if (piece.mState == STATE::STAYWAIT) piece.mWaitTimer = PuzzleObject::MULTIPLE_CRUSH_WAIT_TIME;
    return Tail::Full;
}

Tail DeadLeaves(State& state) {
    PuzzleObject& piece = state.Piece;
    BoardCells& cells = *piece.mPG.Cells;
    PuzzleObject* below = cells.GetPuzzleObject(piece.mBoardPos, PO_LAYER::NORMAL);
    const bool isMushroom = below && below->GetKind() == K::MUSHROOM;
    LoseHp(piece);
    if (piece.GetKind() != K::DEADLEAVES_1) {
        piece.AddCrushScore();
        PieceCrush::Peel(piece);
        if (isMushroom) PieceGimmick::ShowHit(*below);
        return Tail::NoShine;
    }
    PieceCrush::CountForGoal(state, FlyTime);
    PieceCrush::ShowCrush(piece);
    PieceCrush::RemoveSlowly(state);
    if (isMushroom) below->ChangeState(STATE::COLLECTWAIT);
    else PieceCrush::ReleaseBelow(piece);
    PuzzleObject* ground = cells.GetPuzzleObject(piece.mBoardPos, PO_LAYER::UNDERLAY);
    if (ground && ground->GetKind() == K::DEADLEAVES_BG) ground->ChangeState(STATE::DESTROYWAIT);
    return Tail::Full;
}

// For each hit, the tank drives one cell at the end of the turn.
Tail Tank(State& state) {
    PuzzleObject& piece = state.Piece;
    piece.mGimmick.MoveCount += piece.mCrushInfo.mCrushDamage;
    piece.mCrushInfo.mCrushDamage = 0;
    PieceGimmick::ShowHit(piece);
    return Rest(state);
}

Tail Pie(State& state) {
    PuzzleObject& piece = state.Piece;
    const PuzzleObject::CrushInfo& hit = piece.mCrushInfo;
    if (!PieceGimmick::TakeSlice(piece, hit.mCrushReason, hit.mSideCrushKind)) return Rest(state);
    if (piece.IsCrayon) PieceCrush::CountForGoal(state, FlyTime); // each bottle counts
    PieceGimmick::ShowHit(piece);
    if (piece.mHp > 0) {
        if (!piece.IsCrayon) PieceCrush::ShowCrush(piece);
        return GoOn(state);
    }
    if (!piece.IsCrayon) PieceCrush::CountForGoal(state, FlyTime);
    PieceCrush::ShowCrush(piece);
    piece.Dying();
    piece.mIsCrushProcessing = true;
    piece.ChangeState(STATE::DESTROYWAIT, PieceGimmick::PieEndTime);
    return Tail::Full;
}

Tail Ice(State& state) {
    PuzzleObject& piece = state.Piece;
    LoseHp(piece);
    if (piece.GetKind() == K::ICE_1) return PieceCrush::Capture(state);
    PieceCrush::Layered(state);
    PieceCrush::ReleaseBelow(piece);
    if (piece.mHp < 1) {
        piece.AddCrushNum(piece.GetKind(), piece.GetForm(), 1, true);
        PieceCrush::ShowCrush(piece);
        PieceCrush::RemoveSlowly(state);
        return Tail::None;
    }
    if (PuzzleObject* held = piece.mPG.Cells->GetPuzzleObject(piece.mBoardPos, PO_LAYER::NORMAL))
        held->SetCapturedKind(K::ICE_1);
    return Tail::Full;
}

// The ball rolls off the board instead of being crushed.
Tail CannonBall(State& state) {
    PieceCrush::BackToRest(state);
    return Tail::None;
}

} // namespace

const List<PieceCrush::Outcome>& PieceCrush::GimmickOutcomes() {
    static const List<Outcome> outcomes = {
        {K::ORE_EXISTENCE_01, K::ORE_EXISTENCE_01, Ore},
        {K::ORE_EXISTENCE_02, K::ORE_EXISTENCE_03, Ore, false},
        {K::ORE_EXISTENCE_04, K::ORE_EXISTENCE_06, Ore, false},
        {K::ORE_NONE_01, K::ORE_NONE_01, Ore},
        {K::ORE_NONE_02, K::ORE_NONE_03, Ore, false},
        {K::ORE_NONE_04, K::ORE_NONE_06, Ore, false},
        {K::ORE_ATK_02, K::ORE_ATK_02, Ore},
        {K::BLUE_BERRY_01, K::BLUE_BERRY_03, BlueBerry, false},
        {K::VEGE_FIELD_01, K::VEGE_FIELD_01, VegeField, false},
        {K::BERRY_BUSH, K::BERRY_BUSH, BerryBush},
        {K::BERRY_BUSH9, K::BERRY_BUSH12, BerryBush},
        {K::BALLOON_MAKER, K::BALLOON_MAKER, BalloonMaker},
        {K::SEED_MAKER, K::SEED_MAKER, Machine, false},
        {K::CLEANER, K::CLEANER, Machine, false},
        {K::GRILL_MACHINE, K::GRILL_MACHINE, Machine, false},
        {K::BALLISTA_LEVER, K::BALLISTA_LEVER, Machine, false},
        {K::BALLISTA_U, K::BALLISTA_R, Default, false},
        {K::FLAG_W, K::FLAG_P, Flag, false},
        {K::BLINDFOLDER, K::BLINDFOLDER, Blindfolder, false},
        {K::SNOUTLE, K::SNOUTLE, Snoutle, false},
        {K::BLOCK, K::BLOCK, Block},
        {K::DEADLEAVES_1, K::DEADLEAVES_4, DeadLeaves},
        {K::TANK, K::TANK, Tank, false},
        {K::PIE_01, K::PIE_10, Pie, false},
        {K::CRAYON_3_SAME, K::CRAYON_6_DIFF, Pie, false},
        {K::BANANA_X2Y2, K::BANANA_X2Y2, BerryBush},
        {K::ICE_1, K::ICE_2, Ice},
        {K::NEKO_CANNON_BALL, K::NEKO_CANNON_BALL, CannonBall, false},
    };
    return outcomes;
}
