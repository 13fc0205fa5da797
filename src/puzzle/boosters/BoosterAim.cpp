// Touches on the board while a booster or the cannon is aimed.
#include "assets/AddressableKeyEnum.h"
#include "engine/tween/Tweens.h"
#include "puzzle/PuzzleUtil.h"
#include "puzzle/board/BoardCells.h"
#include "puzzle/board/MoveSearch.h"
#include "puzzle/boosters/Boosters.h"
#include "puzzle/gimmicks/Gimmicks.h"
#include "puzzle/pieces/PieceEffects.h"
#include "puzzle/pieces/PieceViews.h"
#include "puzzle/pieces/PuzzleObject.h"
#include "puzzle/special/BoomerangTargeting.h"
#include "puzzle/special/SpecialSelection.h"
#include "puzzle/stage/StageClock.h"
#include "puzzle/stage/StageFlow.h"
#include "puzzle/stage/StageHud.h"
#include "puzzle/stage/StageLessons.h"
#include "session/GameInput.h"

using namespace Define::Puzzle;
using STATE = StageFlow::STATE;
namespace Key = AddressableKeyEnum;

// On a miss hitBoardPos keeps its old value, so the result must be tested before the cell is used.
bool Boosters::TouchBoardPos(Vector2 touchPos, Vector2Int& hitBoardPos) const {
    const Nullable<Vector2> at = mPG.Views->HitBoard(touchPos);
    if (at.HasValue()) hitBoardPos = mPG.Cells->GetPOPosFromDefaultCoords(at.Value());
    return at.HasValue();
}

// In a booster tutorial the selection stays open, so a wrong tap has no effect.
void Boosters::Cancel() {
    if (!mBoosterTutorial) mPG.Hud->CloseNowBoosterUI(false);
}

// A new touch aims. A touch that goes on matters only for the swap, once its first piece is
// chosen. A touch beside the board cancels.
void Boosters::UpdateBoosterSelect() {
    const GameInput& input = GetGameInput();
    if (mPG.Hud->IsBoosterIconBusy(mUseBoosterId) || !(input.mTouchDownTrg || input.mTouchCnd || input.mTouchWasDrag))
        return;
    const Nullable<Vector2> at = mPG.Views->HitBoard(input.mTouchPos);
    if (!at.HasValue()) return Cancel();
    if (input.mTouchDownTrg) Aim(at.Value());
    else if (mUseBoosterId == BoosterId::BoosterSwap && mUseBoosterTargetPO) DragSwap(at.Value());
}

// Up to this point the selection can be cancelled at no cost; StateWait spends the booster after
// the change of state. The target is null if the booster needs only a cell.
void Boosters::Decide(PuzzleObject* target) {
    mUseBoosterTargetPO = target;
    mUseBoosterDecide = true;
    mPG.Lessons->OnBoosterAimed();
    mPG.Flow->ChangeState(STATE::BOOSTER_WAIT);
}

// True if the booster would have a useful effect on this cell, so that it isn't wasted.
bool Boosters::HasTarget(Vector2Int cell, bool isCross) const {
    return mPG.Boomerangs->CalcBoomerangTargets(false).Find([&](const HomingCalData& target) {
        // For a cross on (3, 5), targets at (3, 0) and (7, 5) both count; otherwise only a target
        // on the cell itself does.
        return isCross ? target.Cell.x == cell.x || target.Cell.y == cell.y : target.Cell == cell;
    });
}

void Boosters::Aim(Vector2 at) {
    const Vector2Int cell = mPG.Cells->GetPOPosFromDefaultCoords(at);
    if (!mPG.Cells->CheckOnBoard(cell)) return Cancel();
    // A tap that the lesson doesn't allow is ignored, while a tap on a useless cell cancels the
    // selection.
    if (!mPG.Lessons->IsTapEnableSTutorialKindState(cell.x, cell.y)) return;
    switch (mUseBoosterId) {
        case BoosterId::BoosterPointCrush: {
            PuzzleObject* piece = mPG.Cells->GetUpperPuzzleObject(cell.x, cell.y);
            if (!piece || !HasTarget(cell, false)) return Cancel();
            mUseBoosterTargetTouchBoardPos = cell;
            return Decide(piece);
        }
        case BoosterId::BoosterCrossCrush: {
            const PuzzleBgObject* background = mPG.Cells->GetBgObject(cell.x, cell.y);
            // No piece is needed on the cell itself, only a normal background and a target
            // somewhere in its row or column.
            if (!background || background->mKind != BG_KIND::NORMAL || !HasTarget(cell, true)) return Cancel();
            mUseBoosterTargetTouchBoardPos = cell;
            return Decide(nullptr);
        }
        case BoosterId::BoosterSwap: {
            PuzzleObject* piece = mPG.Cells->GetPuzzleObject(cell, PO_LAYER::NORMAL);
            return piece ? AimSwap(piece, at) : Cancel();
        }
        default: break;
    }
}

// The first tap chooses a piece. A second tap within reach completes the swap, and one farther
// away makes that piece the new first one. Each touch also renews the point from which DragSwap
// measures.
void Boosters::AimSwap(PuzzleObject* po, Vector2 at) {
    mDragStartPos = at;
    const int32_t reach = GetRirePowerSkillBoosterLv(BoosterId::BoosterSwap, false);
    // A reference to the member, so the assignment below really changes the chosen piece.
    PuzzleObject*& first = mUseBoosterTargetPO;
    if (first && SpecialSelection::IsChangePO(first->mBoardPos, po->mBoardPos, reach)) return ChooseSecond(po);
    // Checked before the old highlight is removed, so that a tap on an unsuitable piece leaves the
    // choice as it was.
    if (!mPG.Moves->IsSwapPuzzleObject(po, false)) return;
    if (first) PieceEffects::SPSelectEffect(*first, false);
    first = po;
    PieceEffects::SPSelectEffect(*first, true);
    mPG.Selection->UpdateChangeSelectEffect(po->mBoardPos, reach);
}

void Boosters::ChooseSecond(PuzzleObject* po) {
    if (!mPG.Moves->IsSwapPuzzleObject(po, false)) return;
    // Both pieces must be set before Decide, because SwapRoutine reads them later. An unsuitable
    // piece returns above and leaves the selection open.
    mUseBoosterTargetPO2 = po;
    PieceEffects::SPSelectEffect(*mUseBoosterTargetPO, false);
    mPG.Selection->ClearChangeTargetPO();
    Decide(mUseBoosterTargetPO);
}

void Boosters::DragSwap(Vector2 at) {
    constexpr float FarEnough = 0.04f; // squared
    const Vector2Int from = mUseBoosterTargetPO->mBoardPos, over = mPG.Cells->GetPOPosFromDefaultCoords(at);
    const Vector2 drag = at - mDragStartPos;
    if (!mPG.Cells->CheckOnBoard(over) || !mPG.Lessons->IsTapEnableSTutorialKindState(over.x, over.y) ||
        drag.LengthSquared() < FarEnough)
        return;
    PuzzleObject* below = mPG.Cells->GetPuzzleObject(over, PO_LAYER::NORMAL);
    if (!below || !below->IsStay()) return Cancel();
    // A drag uses a reach of 1 whatever the booster's level; only a second tap uses the larger
    // reach.
    if (!mPG.Moves->IsSwapPuzzleObject(below, false) || !SpecialSelection::IsChangePO(from, over, 1)) return;
    // The direction of the drag decides. A diagonal only counts if the finger has already reached that cell.
    const Vector2Int away = over - from;
    Vector2Int step;
    // From (3, 3), a drag of (0.5, 0.3) with the finger over (4, 4) gives the step (1, 1). With
    // the finger still over (3, 4) it gives (1, 0), so the piece at (4, 3) is taken. Equal lengths
    // count as vertical.
    if (std::abs(drag.x) > std::abs(drag.y)) {
        step.x = drag.x > 0 ? 1 : -1;
        step.y = away.x == step.x ? away.y : 0;
    } else {
        step.y = drag.y > 0 ? 1 : -1;
        step.x = away.y == step.y ? away.x : 0;
    }
    const Vector2Int to = from + step;
    // The chosen cell can differ from the one under the finger, so it needs its own checks. If one
    // fails, the drag simply goes on.
    if (!mPG.Cells->CheckOnBoard(to) || !mPG.Cells->IsThroughOverlay(to.x, to.y, PO_SIZE::X1Y1, false) ||
        !mPG.Lessons->IsEndSTutorialKindState(step.x, step.y, to.x, to.y))
        return;
    if (PuzzleObject* second = mPG.Cells->GetPuzzleObject(to, PO_LAYER::NORMAL)) ChooseSecond(second);
}

void Boosters::OpenNekoCannonSelectUI() {
    mPG.Hud->ShowNekoCannonTargetSelect();
    mPG.Flow->ChangeState(STATE::NEKO_CANNON_SELECT);
}

// The back key and each new touch lead to closing, whether or not a target was hit. A successful
// aim stays visible for 0.3 seconds first.
void Boosters::UpdateNekoCannonSelect() {
    if (GetGameInput().BackKeyTrg()) {
        constexpr float Soon = 0.05f; // seconds
        PuzzleUtil::PlaySE(mPG, Key::RC_SE_014);
        // A tween ends after all updates of a frame, however long that is. So the same key press can't pause the stage.
        CallAfter(
            &mPG, Soon, [this] { CloseNekoCannonSelectUI(); }, Clock::Real);
        return;
    }
    if (!GetGameInput().mTouchDownTrg) return;
    Vector2Int cell;
    const bool isHit = TouchBoardPos(GetGameInput().mTouchPos, cell);
    // The cell is read only after a hit, as it has no meaning otherwise.
    const bool isAimed = isHit && mPG.Gadgets->SetCannonTarget(cell);
    if (isHit) PuzzleUtil::PlaySE(mPG, isAimed ? Key::RC_SE_208 : Key::RC_SE_014);
    mPG.Clock->AddPuzzleInvoke(isAimed ? 0.3f : 0, {&mPG, [this] { CloseNekoCannonSelectUI(); }});
}

void Boosters::CloseNekoCannonSelectUI() {
    mPG.Hud->CloseNekoCannonUI();
    // Closing can be requested twice, for example by another tap during the 0.3 seconds. The check
    // keeps a late call from ending a different state.
    if (mPG.Flow->mState == STATE::NEKO_CANNON_SELECT) mPG.Flow->ChangeState(STATE::NORMAL);
}
