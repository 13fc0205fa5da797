/*
 * Turns taps and drags on the pieces into moves. A first tap selects a piece and a second one
 * offers a swap, while a drag that is long enough becomes a swipe in one of eight directions; both
 * ways end in Swap. Before that, HasInput decides whether the game takes a move now. Swap changes
 * the board first, looks for matches, puts the pieces back if the swap had no effect, and only
 * then starts the movement. EndMove charges the move and sets mInputSpanTime, which IsBoardReady
 * checks before the next one. The selected piece is kept in SpecialSelection, the dragged one
 * here.
 */
#include "puzzle/board/BoardInput.h"

#include "assets/AddressableKeyEnum.h"
#include "core/define/PieceKind.h"
#include "engine/input/Input.h"
#include "engine/ui/PointerEvent.h"
#include "puzzle/PuzzleUtil.h"
#include "puzzle/PuzzleUtilKinds.h"
#include "puzzle/board/BoardCells.h"
#include "puzzle/board/BoardPlacement.h"
#include "puzzle/board/BoardTick.h"
#include "puzzle/board/Matching.h"
#include "puzzle/board/MoveSearch.h"
#include "puzzle/boosters/CatPowerSkills.h"
#include "puzzle/boosters/ComboRush.h"
#include "puzzle/effects/Ripples.h"
#include "puzzle/gimmicks/Gimmicks.h"
#include "puzzle/pieces/PieceViews.h"
#include "puzzle/pieces/PuzzleObject.h"
#include "puzzle/special/SpecialMix.h"
#include "puzzle/special/SpecialSelection.h"
#include "puzzle/stage/PuzzleAdapterBase.h"
#include "puzzle/stage/StageFlow.h"
#include "puzzle/stage/StageGoals.h"
#include "puzzle/stage/StageHud.h"
#include "puzzle/stage/StageLessons.h"
#include "puzzle/stage/StageScore.h"
#include "puzzle/stage/StageTurns.h"
#include "session/GameInput.h"

using namespace Define::Puzzle;
using STATE = StageFlow::STATE;

// Without isPOFallWait, the board counts as ready at once and none of the other conditions matter.
// Otherwise the pieces must have stopped, the match list must be empty and the check after the
// last crush must have counted to 3. The rush skips only the pause in mInputSpanTime.
bool BoardInput::IsBoardReady(bool isRush) const {
    const BoardTick& tick = *mPG.Tick;
    if (!tick.isPOFallWait) return true;
    return tick.mIsAllStop && !tick.mIsAllStopTrg && mPG.Matches->mMatchInfoList.IsEmpty() &&
           tick.mIsProcessedMoveCheckAfterCrushProcess && tick.mIsProcessedMoveCheckAfterCrushProcessCounter >= 3 &&
           !tick.mIsPuzzleMoveSomething && (isRush || mInputSpanTime <= 0) && !mPG.Mixes->IsExistSPMixEffect();
}

// The checks for the whole game come first and those for the piece after them, so a null piece
// asks whether the player may act at all. This isn't a pure query: a piece under an overlay that
// blocks clicks also clears the selection.
bool BoardInput::HasInput(PuzzleObject* po, bool checkNFT, bool checkTurnProcessFlg) {
    const bool isRush = mPG.Combos->IsRireRireRush(), isSkillDue = mPG.Skills->IsRequestRirePowerSkill();
    StageTurns& turns = *mPG.Turns;
    if (!mPG.Flow->IsCanInput() || mPG.Combos->IsComplimentRequested() || mPG.Flow->mClinchedWin ||
        mPG.Goals->CheckWin())
        return false;
    // A lost position doesn't block input while a rush is running or requested, or while a power
    // skill is due.
    if (!isRush && !mPG.Combos->IsRushRequested() && !isSkillDue && mPG.Goals->CheckLose()) return false;
    if (turns.IsRunning() || (checkNFT && !mPG.Hud->IsComboGaugeHidden())) return false;
    if (mPG.PuzzleAdapter && mPG.PuzzleAdapter->IsAttacking()) return false;
    if (checkNFT && turns.mTurnProcessCheckRequest && isSkillDue) return false;
    if (po) {
        // Both the data of the kind and the piece itself must allow swaps. The cannon passes
        // without either, since a tap on it starts the aiming in OnClickPuzzleObject.
        const bool canSwap = (po->Data().isSwappable && po->mIsSwappable) || po->GetKind() == PO_KIND::NEKO_CANNON;
        if (!canSwap || po->IsCaptured() || !po->IsStay() || po->IsNoClickTimerExist()) return false;
    }
    if (!IsBoardReady(isRush) || mPG.Hud->IsBusy()) return false;
    if (po) {
        if (!mPG.Cells->CheckOnBoard(po->mBoardPos)) return false;
        if (!mPG.Cells->IsClickableOverlay(po->mBoardPos.x, po->mBoardPos.y, po->Data().mSize)) {
            ClearSelections();
            return false;
        }
        if (mPG.Gadgets->IsCoverdByBlindfoldUnits(po)) return false;
    }
    if (mPG.Flow->mIsChangingPhase || mPG.Gadgets->IsGimmickPerforming(false) || mPG.Lessons->IsWaiting()) return false;
    if (isRush) return true; // during the rush, the actions that end a turn wait until it is over
    // A piece that is ready to act blocks input only until the gimmicks have moved in this turn; a
    // gimmick that is ready blocks it in either case.
    if (mPG.Gadgets->IsReadyActionGimmik() || (mPG.Gadgets->IsReadyActionPO() && !turns.HaveGimmicksMoved()))
        return false;
    return !turns.IsExistContinurousTurnPO() && !(checkTurnProcessFlg && turns.mTurnProcessCheckRequest);
}

bool BoardInput::IsAiming() const {
    return mPG.Flow->mState == STATE::BOOSTER_SELECT || mPG.Flow->mState == STATE::NEKO_CANNON_SELECT;
}

Nullable<Vector2> BoardInput::OnBoard(Vector2 screen) const { return mPG.Views->HitBoard(screen); }

void BoardInput::EndDrag() { mDragPuzzleObject = nullptr; }

// A finger that Input no longer knows counts as lifted, just like one that is known but not down.
void BoardInput::EndDragOfLiftedFinger() {
    const Touch* finger = Input::FindTouch(mDragFinger);
    if (!finger || !finger->IsDown()) EndDrag();
}

void BoardInput::ClearSelections() {
    mPG.Selection->ClearSPSelect();
    mPG.Selection->ClearColorSelect();
    mPG.Selection->ClearChangeSelect();
}

void BoardInput::CheckSelectTouch() {
    if (!GetGameInput().mTouchUpTrg) return;
    const Nullable<Vector2> at = OnBoard(GetGameInput().mTouchPos);
    // A touch that misses the board becomes the cell (-1, -1). The lookup below has to find no
    // piece there, or the selection would stay.
    const Vector2Int cell = at.HasValue() ? mPG.Cells->GetPOPosFromDefaultCoords(at.Value()) : Vector2Int(-1, -1);
    const PuzzleObject* piece = mPG.Cells->GetUpperPuzzleObject(cell.x, cell.y);
    // Two kinds of piece count as empty ground here, so touching them drops the selection too.
    if (!piece || piece->GetKind() == PO_KIND::SNOUTLE || piece->GetKind() == PO_KIND::GRAKK) ClearSelections();
}

// The first tap selects a piece. The second tap tries to swap the selected piece with the tapped
// one, and a second tap on the same piece fires a special or deselects another piece. Pieces that
// are neither special, coloured nor of the click-change kind just clear the selection.
void BoardInput::OnClickPuzzleObject(PuzzleObject* po) {
    if (mPG.Flow->mState == STATE::BOOSTER_SELECT || !HasInput(po)) return;
    if (po->GetKind() == PO_KIND::NEKO_CANNON && mPG.Flow->mState == STATE::NORMAL) {
        mPG.Hud->ShowNekoCannonTargetSelect();
        return mPG.Flow->ChangeState(STATE::NEKO_CANNON_SELECT);
    }
    if (!mPG.Lessons->IsTapEnableSTutorialKindState(po->mBoardPos.x, po->mBoardPos.y) ||
        mPG.Lessons->IsWaitTutorial(po->mBoardPos.x, po->mBoardPos.y))
        return;

    SpecialSelection& chosen = *mPG.Selection;
    PuzzleObject *special = chosen.mSelectSPPO, *color = chosen.mSelectColorPO, *change = chosen.mSelectChangePO;
    // Clears first, so that at most one of the three selections is set. Ending the drag keeps the
    // same press from becoming a swipe as well.
    const auto select = [&](void (SpecialSelection::*choose)(PuzzleObject*)) {
        ClearSelections();
        (chosen.*choose)(po);
        EndDrag();
    };
    // The selection is dropped whether or not the swap was accepted. Only the branch for special
    // pieces looks at the result.
    const auto swapFrom = [&](PuzzleObject* first) {
        const bool isTaken = OnChangePuzzleObject(first, po);
        ClearSelections();
        EndDrag();
        return isTaken;
    };
    // If another special was selected, a refused swap leaves nothing selected. If a coloured or
    // click-change piece was selected, a refused swap selects the tapped special instead, so a tap
    // on a distant special isn't lost.
    if (po->IsSpecialPO()) {
        if (special == po) return chosen.ActivateSPbyClick(po);
        if (special) swapFrom(special);
        else if (PuzzleObject* first = change ? change : color; !first || !swapFrom(first))
            select(&SpecialSelection::SelectSP);
    } else if (po->IsColorPO()) {
        // Unlike with a special, a refused swap doesn't select the tapped piece; that takes one
        // more tap.
        if (color == po) ClearSelections();
        else if (PuzzleObject* first = change ? change : special ? special : color) swapFrom(first);
        else select(&SpecialSelection::TapSelectColor);
    } else if (po->IsClickChangePO()) {
        if (change == po) ClearSelections();
        else if (PuzzleObject* first = special ? special : color ? color : change) swapFrom(first);
        else select(&SpecialSelection::TapSelectChange);
    } else {
        ClearSelections();
    }
}

// The first piece moves towards the second. True means that the tap is used up, not that a match
// was found: it is also returned while a booster is being chosen, for the same piece twice, and
// for a swap that went back.
bool BoardInput::OnChangePuzzleObject(PuzzleObject* po, PuzzleObject* po2) {
    if (mPG.Flow->mState == STATE::BOOSTER_SELECT || po == po2) return true;
    if (!HasInput(po)) return false;
    // Large pieces are neighbours if their edges touch.
    const Vector2Int size = POSizeTbl[static_cast<int32_t>(po2->Data().mSize)], from = po->mBoardPos,
                     to = po2->mBoardPos;
    // Signed distance from a coordinate to the nearest one covered by the other piece. If that
    // piece covers 5 and 6, then 3 gives 2, 6 gives 0 and 7 gives -1.
    const auto step = [](int32_t at, int32_t low, int32_t length) {
        return at < low ? low - at : std::min(low + length - 1 - at, 0);
    };
    const Vector2Int away{step(from.x, to.x, size.x), step(from.y, to.y, size.y)};
    // The larger distance must be exactly 1, so {1, 1} is a neighbour on the diagonal, while {2,
    // 0} is too far away and {0, 0} is no move.
    if (std::max(std::abs(away.x), std::abs(away.y)) != 1) return false;
    EndDrag();
    mPG.Selection->ClearSPSelect();
    mPG.Selection->ClearColorSelect();
    if (!CanSwapTo(po, away) || !mPG.Moves->IsSwapPuzzleObject(po2, false)) return false;
    Swap(po, away, false);
    return true;
}

// The start is kept in the space of the pieces, so that it can be compared with cell coordinates
// later. A later finger takes over the drag; one that misses the board leaves the running drag
// alone.
void BoardInput::OnDownPuzzleObject(PuzzleObject* po, const PointerEvent& finger) {
    const Nullable<Vector2> at = OnBoard(finger.Position);
    if (!at.HasValue()) return;
    mDragPuzzleObject = po;
    mDragFinger = finger.Finger;
    mDragStartPos = at.Value();
}

void BoardInput::OnUpPuzzleObject(PuzzleObject* po) {
    if (po == mDragPuzzleObject) EndDrag();
}

bool BoardInput::OnDragPuzzleObject(PuzzleObject* po, const PointerEvent& finger) {
    // The finger must move about 0.61 units. A move of (0.6, 0) gives 0.36 and is too short, while
    // (0.5, 0.4) gives 0.41 and is enough.
    constexpr float FarEnough = 0.37f; // squared
    if (po != mDragPuzzleObject || mPG.Flow->mState == STATE::BOOSTER_SELECT) return false;
    const Nullable<Vector2> at = OnBoard(finger.Position);
    // If the game doesn't take input yet, the drag is kept, so a finger that is still moving can
    // swipe once the board is ready.
    if (!at.HasValue() || (at.Value() - mDragStartPos).LengthSquared() < FarEnough || !HasInput(po)) return false;
    // Ended before the swipe, so that one press makes no more than one move, even if
    // SwipePuzzleObject refuses the target.
    EndDrag();
    ClearSelections();
    static constexpr Vector2Int mDragAroundTable[] = {{1, 0},  {1, 1},   {0, 1},  {-1, 1},
                                                      {-1, 0}, {-1, -1}, {0, -1}, {1, -1}};
    Vector2Int nearest;
    // Takes the neighbour whose direction is closest to that of the finger, both seen from where
    // the finger went down and not from the piece's centre. Only larger angles are skipped, so the
    // later entry wins a tie.
    float smallest = 360;
    for (const Vector2Int offset : mDragAroundTable) {
        const Vector2 to = Vector2(mPG.Cells->GetDefaultCoords(po->mBoardPos + offset));
        const float angle = Angle(at.Value() - mDragStartPos, to - mDragStartPos);
        if (angle > smallest) continue;
        smallest = angle;
        nearest = offset;
    }
    SwipePuzzleObject(po, nearest.x, nearest.y);
    return true;
}

void BoardInput::SwipePuzzleObject(PuzzleObject* po, int32_t drag_x, int32_t drag_y) {
    EndDrag();
    mPG.Selection->ClearSPSelect();
    mPG.Selection->ClearColorSelect();
    const Vector2Int target = po->mBoardPos + Vector2Int(drag_x, drag_y);
    PuzzleObject* other = mPG.Cells->GetPuzzleObject(target, PO_LAYER::NORMAL);
    // An empty target is fine, as the piece then moves there alone. The swappable flags count only
    // for a piece at rest; the other conditions apply to a moving one as well.
    if (other && ((other->IsStay() && !(other->Data().isSwappable && other->mIsSwappable)) || !other->CanMove() ||
                  other->IsCaptured() || mPG.Gadgets->IsCoverdByBlindfoldUnits(other)))
        return;
    if (CanSwapTo(po, {drag_x, drag_y})) Swap(po, {drag_x, drag_y}, true);
}

// Checks the ground and the lesson, not the piece in the target cell, which both callers check
// themselves. The test for the board comes first, so the overlay isn't asked about a cell outside
// it.
bool BoardInput::CanSwapTo(PuzzleObject* po, Vector2Int step) const {
    const Vector2Int from = po->mBoardPos, to = from + step;
    const BoardCells& cells = *mPG.Cells;
    return cells.CheckOnBoard(to) && cells.IsThroughOverlay(to.x, to.y, PO_SIZE::X1Y1, false) &&
           !mPG.Lessons->IsWaitTutorial(from.x, from.y) && !mPG.Lessons->IsWaitTutorial(to.x, to.y) &&
           mPG.Lessons->IsEndSTutorialKindState(step.x, step.y, to.x, to.y);
}

bool BoardInput::MatchAfterSwap(PuzzleObject* po, PuzzleObject* other) {
    mPG.Matches->ClearMarks();
    const Matching::Check check{.addlist = true, .alreadymark = true, .swap = true};
    // The first result is stored and the second check comes first in the expression below. With a
    // plain || the second piece would be skipped once the first had matched, and its match would
    // be missing from the list.
    const bool isFirst = static_cast<bool>(mPG.Matches->CheckPOMatch(po, check));
    return static_cast<bool>(mPG.Matches->CheckPOMatch(other, check)) || isFirst;
}

// Fires a special piece. A horn first takes the colour of the piece with which it is swapped.
void BoardInput::Fire(PuzzleObject* special, PuzzleObject* other) {
    // Swap has already placed the special in its new cell. Its position is therefore saved and put
    // back around ResetDisplay, so that the movement still starts from where the player sees it.
    // During the rush, a horn keeps its own colour.
    if (other && PuzzleUtil::IsHornPOKind(special->GetKind()) && other->IsColorPO() && !mPG.Combos->IsRireRireRush()) {
        const Vector3 at = special->localPosition; // where the swap will start
        special->SetKind(PuzzleUtil::HornOf(other->GetKind()));
        special->ResetDisplay();
        special->localPosition = at;
    }
    const Shared<MatchInfo> match = mPG.Matches->PopNewMatchInfo();
    match->matchkind = MATCH_KIND::SP;
    match->triggerPO = special;
    match->matchedPOs.Add(special);
    match->no_wait = true;
    mPG.Matches->AddMatchInfoList(match);
}

bool BoardInput::Swap(PuzzleObject* po, Vector2Int step, bool isSwipe) {
    BoardPlacement& placement = *mPG.Placement;
    const Vector2Int from = po->mBoardPos, to = from + step;
    PuzzleObject* other = mPG.Cells->GetPuzzleObject(to, PO_LAYER::NORMAL);
    // Both pieces are taken off before either is placed, so that neither finds its new cell
    // occupied by the other. Calling this again with the cells reversed undoes the swap.
    const auto exchange = [&](Vector2Int at, Vector2Int otherAt) {
        placement.HidePuzzleObjectSelf(po, po->mBoardPos, PO_LAYER::NORMAL, false);
        if (other) placement.HidePuzzleObjectSelf(other, other->mBoardPos, PO_LAYER::NORMAL, false);
        placement.PlacePuzzleObject(po, at, PO_LAYER::NORMAL, false, false);
        if (other) placement.PlacePuzzleObject(other, otherAt, PO_LAYER::NORMAL, false, false);
        placement.AdjustPuzzleObjectForFollowPiece(po, false, false);
        placement.AdjustPuzzleObjectForFollowPiece(other, false, false);
    };
    // A swap without effect gets two entries, for example (2, 3) to (3, 3) and then (3, 3) to (2,
    // 3), so the piece is seen going there and back, though the board has already been restored.
    const auto move = [&](PuzzleObject* piece, Vector2Int start, Vector2Int end, bool isBack, bool hasTrail) {
        if (!piece) return;
        piece->mMoveInfoList.Clear();
        piece->mMoveInfoList.Add({start, end, mPG.Cells->GetGravityDir(end), false, -1, false, hasTrail});
        if (isBack) piece->mMoveInfoList.Add({end, start, mPG.Cells->GetGravityDir(start), false, -1, false, hasTrail});
        piece->StartSwap(0);
    };
    exchange(to, from);

    // Look for matches before the pieces start to move, since moving pieces can't match.
    bool isKept = true;
    const bool isSpecial = po->IsSPKind, isOtherSpecial = other && other->IsSPKind;
    // With a special piece the swap stays, match or not. Two specials that have no common mix fire
    // one after the other.
    if (isSpecial && isOtherSpecial) {
        if (!Mix(po, other)) {
            Fire(po, nullptr);
            Fire(other, nullptr);
        }
    } else if (isSpecial || isOtherSpecial) {
        PuzzleObject *special = isSpecial ? po : other, *plain = isSpecial ? other : po;
        // Adds the plain piece's own match, if it has one. The result isn't needed, since the
        // special makes the swap count anyway.
        MatchAfterSwap(plain, nullptr);
        Fire(special, plain);
    } else {
        mPG.Waves->AddRipple(Ripples::RippleData::Swap(mPG.Cells->GetDefaultCoords(to)));
        // The matches are looked for first, so that they are listed during the rush too, where a
        // swap stays even without one.
        isKept = MatchAfterSwap(po, other) || mPG.Combos->IsRireRireRush();
    }
    if (!isKept) {
        exchange(from, to);
        if (isSwipe) PuzzleUtil::PlaySE(mPG, AddressableKeyEnum::RC_SE_119);
    }
    move(po, from, to, !isKept, true);
    move(other, to, from, !isKept, isKept);
    // Runs for a swap that went back as well, which costs no move but still starts the pause. The
    // sum of the step tells diagonals apart: {1, 0} gives 1, while {1, 1} gives 2 and {1, -1}
    // gives 0.
    EndMove(isKept, std::abs(step.x + step.y) != 1);
    return isKept;
}

// Adds nothing if the two kinds have no mix, so that Swap can fire them separately. The colour is
// only filled in because the lookup asks for it.
bool BoardInput::Mix(PuzzleObject* po, PuzzleObject* other) {
    const PieceList both = {po, other};
    int32_t color = 0;
    if (mPG.Mixes->GetSPMixKindFromPOs(both, color) == PO_SPMIXKIND::NONE) return false;
    const Shared<MatchInfo> mix = mPG.Matches->PopNewMatchInfo();
    mix->matchkind = MATCH_KIND::SPMIX;
    mix->triggerPO = po;
    mix->matchedPOs = both;
    mix->no_wait = true;
    mPG.Matches->AddMatchInfoList(mix);
    return true;
}

void BoardInput::EndMove(bool isSpent, bool isDiagonal) {
    const bool isRush = mPG.Combos->IsRireRireRush();
    // In the rush, a move plays a sound instead of asking for the turn to be processed.
    if (isSpent) {
        mPG.Score->DecMoveNum(1, isDiagonal);
        if (isRush) PuzzleUtil::PlaySE(mPG, AddressableKeyEnum::RC_SE_245, 50);
        else mPG.Turns->mTurnProcessCheckRequest = true;
    }
    if (!isRush) mPG.Tick->ClearStopFlag();
    mPG.Waves->mBoundSoundTimer = 0;
    mInputSpanTime = SP_INPUT_SPAN;
}

// Ignored until the pieces have stopped. This shuffle costs a move, while OnRelocation charges
// none here.
void BoardInput::OnShuffle() {
    if (!mPG.Tick->mIsAllStop) return;
    mPG.Flow->Lock(StageFlow::Shuffle);
    mPG.Flow->ChangeState(STATE::SHUFFLE);
    mPG.Score->DecMoveNum(1, false);
}

void BoardInput::OnRelocation() { mPG.Moves->Shuffle(true, {}, false); }
