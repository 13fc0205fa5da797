/*
 * Advances the board by one tick: it looks for matches and carries them out, lets new pieces
 * spawn, updates the logic and then the movement of the pieces, and finally removes destroyed
 * ones. UpdatePuzzleObjects wraps this and refreshes links and counts after it, while
 * UpdatePuzzleObjectGO moves the views separately. mIsAllStop and mIsAllStayState are written at
 * the end of a tick and read early in the next, where they still describe the previous state.
 * mIsAllStopTrg is true just for the tick in which the board comes to rest.
 */
#include "puzzle/board/BoardTick.h"

#include "engine/text/Format.h"
#include "puzzle/board/BoardCells.h"
#include "puzzle/board/BoardPlacement.h"
#include "puzzle/board/Hints.h"
#include "puzzle/board/MatchProcessing.h"
#include "puzzle/board/Matching.h"
#include "puzzle/board/MoveSearch.h"
#include "puzzle/board/PieceCounts.h"
#include "puzzle/board/Refill.h"
#include "puzzle/boosters/CatPowerSkills.h"
#include "puzzle/define/Motion.h"
#include "puzzle/gimmicks/Blindfolds.h"
#include "puzzle/gimmicks/Gimmicks.h"
#include "puzzle/pieces/PuzzleObject.h"
#include "puzzle/pieces/PuzzleObjectGO.h"
#include "puzzle/special/SpecialMix.h"
#include "puzzle/special/SpecialSelection.h"
#include "puzzle/stage/PuzzleAdapterBase.h"
#include "puzzle/stage/StageFlow.h"
#include "puzzle/stage/StageGoals.h"
#include "puzzle/stage/StageHud.h"
#include "puzzle/stage/StageScore.h"
#include "puzzle/stage/StageTurns.h"
#include "session/StageContext.h"

using namespace Define::Puzzle;

namespace {

constexpr float StopDelay = 0.05f;
constexpr int32_t QuietChecks = 4; // unsuccessful searches for matches after which no more are expected

} // namespace

void BoardTick::Reset() {
    mIsAllStop = mIsAllStopTrg = mIsAllStayState = mIsProcessedMoveCheckAfterCrushProcess = false;
    mIsCrushTrig = MatchCheckStopFlg = mIsPuzzleMoveSomething = false;
    mIsProcessedMoveCheckAfterCrushProcessCounter = 0;
    mPOStopTimer = 0;
    // These pieces have left mPObjList already, so BoardPlacement::Reset doesn't reach them and
    // none is recycled twice.
    for (PuzzleObject* piece : mDisiplayAfterDestroyPObjList) mPG.Placement->Recycle(piece);
    mDisiplayAfterDestroyPObjList.Clear();
}

void BoardTick::UpdatePuzzleObjects(float deltatime) {
    mIsAllStopTrg = false;
    UpdatePuzzleObject(deltatime);
    if (mIsAllStopTrg) {
        mPG.Placement->SetBoardDirty();
        if (!mPG.PuzzleAdapter || !mPG.PuzzleAdapter->IsRepel()) {
            mPG.Selection->ClearSPSelect();
            mPG.Selection->ClearColorSelect();
        }
    }
    mPG.Mixes->CheckAllSPMixPOLinking(false, true);
    mPG.Appeals->CheckAllPOLinking(false, false);
    mPG.Counts->CheckPONum();
}

void BoardTick::UpdatePuzzleObjectGO() {
    mIsPuzzleMoveSomething = false;
    if (GetStageContext().PuzzleSkip) return;
    for (PuzzleObject* piece : mPG.Cells->mPObjList) {
        if (piece->mDestroyed || !piece->mGO) continue;
        // The call must run for every view. Written with a short-circuiting ||, the views after
        // the first moving one would not be updated.
        mIsPuzzleMoveSomething |= piece->mGO->UpdatePosition(false);
    }
}

bool BoardTick::CanCheckMatches() const {
    if (MatchCheckStopFlg || mPG.Gadgets->IsActionPOPlaying()) return false;
    // In this mode matches wait until the whole board rests, as found in the tick before.
    // Otherwise it is enough that no swap is under way.
    if (isPOFallWait) return mIsAllStop;
    for (const PuzzleObject* piece : mPG.Cells->mPObjList)
        if (piece->mMoveState == PuzzleObject::MOVE_STATE::MOVE_SWAP) return false;
    return true;
}

// Lists the pieces upstream first. ForEachInOrder runs through the list backwards, so that pieces farther down move
// first and those above find free cells. Where two paths meet, the later visit decides. A path that forms a ring ends
// after as many steps as there are cells.
void BoardTick::BuildGravityOrder() {
    const BoardCells& cells = *mPG.Cells;
    m_Order.Clear();
    m_Cells.Clear();
    const auto isGravity = [&](Vector2Int at) {
        const PuzzleBgObject* cell = cells.GetBgObject(at.x, at.y);
        return cell && cell->mKind == BG_KIND::NORMAL;
    };
    const auto next = [&](Vector2Int at) { return at + StepOf(cells.GetGravityDir(at)); };
    for (const Vector2Int cell : cells.PhaseArea()) {
        if (!isGravity(cell)) continue;
        bool isFed = false;
        // A cell is fed if gravity leads from a neighbor into it. Cells that aren't fed are the
        // starts of the paths.
        for (const Vector2Int step : GravityTbl) isFed = isFed || (isGravity(cell + step) && next(cell + step) == cell);
        if (!isFed) m_Cells.Add(cell);
    }
    // The list grows while it is read, so the paths advance by one cell in turn: starts A and B,
    // followed by A2 and B2, give A, B, A2, B2. Three starts on a field of 9 by 9 end after 243
    // entries at the latest. A ring that no start leads into isn't listed, and its pieces get
    // their turn in the second loop of ForEachInOrder.
    const int32_t limit = m_Cells.Count() * cells.FieldArraySizeX * cells.FieldArraySizeY;
    for (int32_t i = 0; i < m_Cells.Count() && i < limit; ++i) {
        const Vector2Int cell = m_Cells[i];
        if (PuzzleObject* piece = cells.GetPuzzleObject(cell, PO_LAYER::NORMAL)) m_Order.Add(piece);
        if (isGravity(next(cell))) m_Cells.Add(next(cell));
    }
}

template <class Step>
void BoardTick::ForEachInOrder(Step step) {
    const PieceList& all = mPG.Cells->mPObjList;
    // The pieces themselves carry the mark for visited ones, so a step must not start another
    // ForEachInOrder.
    for (PuzzleObject* piece : all) piece->mBoolWork0 = false;
    const auto visit = [&](PuzzleObject* piece) {
        if (piece->mBoolWork0 || piece->mDestroyed) return;
        piece->mBoolWork0 = true;
        step(*piece);
    };
    for (int32_t i = m_Order.Count() - 1; i >= 0; --i) visit(m_Order[i]);
    // Reaches the pieces on other layers or off the paths. A piece created meanwhile is sorted
    // into the list and can push a visited one to the next index, where its mark prevents a second
    // turn.
    for (int32_t i = 0; i < all.Count(); ++i) visit(all[i]); // by index, since pieces may be added meanwhile
}

// True if a special piece has yet to fire after a win. Nothing falls before that.
bool BoardTick::IsSpecialLeftToFire() const {
    const StageFlow::STATE state = mPG.Flow->mState;
    if ((state != StageFlow::STATE::WIN_SPPOWAIT && state != StageFlow::STATE::WIN_SPPOWAIT2) ||
        GetStageContext().PuzzleSkip)
        return false;
    // Needs the order built in this tick, so BuildGravityOrder must run first. Pieces on layers
    // other than NORMAL aren't in it.
    return m_Order.Find([this](const PuzzleObject* piece) {
        return piece->IsSP() && piece->IsStay() && !piece->mCoverd && !piece->IsCaptured() && !piece->mDestroyed &&
               !mPG.Blindfold->IsHidden(*piece);
    }) != nullptr;
}

void BoardTick::UpdatePuzzleObject(float deltatime) {
    const PieceList& all = mPG.Cells->mPObjList;
    List<Shared<MatchInfo>>& matches = mPG.Matches->mMatchInfoList;
    mIsCrushTrig = false;
    bool isProcessed = false;
    if (CanCheckMatches()) {
        if (matches.IsEmpty()) {
            mPG.Matches->CheckAllPOMatch(true);
            mPG.Spawns->CheckTraceCrush();
        }
        isProcessed = !matches.IsEmpty();
        if (isProcessed) {
            mPG.MatchSteps->MatchProcess();
            mPG.MatchSteps->MatchProcessWait();
        }
        if (isProcessed || mPG.Matches->mIsLandingAwaited) mIsProcessedMoveCheckAfterCrushProcessCounter = 0;
        // Four checks in a row without a match raise the counter from 0 to 4, and the fifth sets
        // the flag. Ticks in which no check is allowed leave both as they are.
        mIsProcessedMoveCheckAfterCrushProcess =
            !isProcessed && mIsProcessedMoveCheckAfterCrushProcessCounter >= QuietChecks;
        if (!isProcessed && !mIsProcessedMoveCheckAfterCrushProcess) ++mIsProcessedMoveCheckAfterCrushProcessCounter;
    }
    bool isAllStay = !isProcessed;

    const bool isCrushing = all.Find([](const PuzzleObject* piece) {
        return !piece->mDestroyed && piece->IsCrushing() && !piece->mCollected;
    }) != nullptr;
    if (!isCrushing)
        for (PuzzleObject* piece : all) piece->ResetAddtivePos();
    bool canMove = !mIsCrushTrig && !(isPOFallWait && isCrushing);
    // The stricter of the two: it also needs a tick in which no matches were processed and none
    // are waiting.
    bool canStartMove = canMove && !isProcessed && matches.IsEmpty();

    BuildGravityOrder();
    if (IsSpecialLeftToFire()) {
        canMove = canStartMove = false;
        mPG.Spawns->KeepChances(mIsAllStayState);
    } else if (canMove && canStartMove) {
        isProcessed |= mPG.Spawns->SpawnPuzzleObjects(deltatime);
    } else {
        mPG.Spawns->KeepChances(mIsAllStayState);
    }

    bool isAnyCrushing = false;
    // The logic of all pieces runs before any of them moves, so movement sees updated states.
    // Crushing is determined anew, as the logic may have changed it.
    ForEachInOrder([&](PuzzleObject& piece) {
        piece.UpdateLogic(deltatime);
        isAnyCrushing |= piece.IsCrushing();
    });
    isAllStay = isAllStay && !isAnyCrushing;
    ForEachInOrder([&](PuzzleObject& piece) {
        piece.mPositionBefore = piece.localPosition;
        piece.UpdateMoveLogic(deltatime, canStartMove, canMove);
        piece.UpdateEffectMoveLogic(deltatime);
    });
    bool isMoving = RetireAndScan(isAnyCrushing || isProcessed, isAllStay);
    RetireLingering(deltatime);

    // The board only counts as resting after nothing has moved for a moment.
    if (canStartMove && !isMoving) {
        // With ticks of 0.02 s, the delay of 0.05 s keeps the board counted as moving for three
        // quiet ticks, and the fourth lets it rest. Any movement starts the delay over.
        if (mPOStopTimer > 0) {
            mPOStopTimer -= deltatime;
            isMoving = true;
        }
    } else {
        mPOStopTimer = StopDelay;
    }
    mIsAllStayState = isAllStay;
    const bool wasStopped = std::exchange(mIsAllStop, !isMoving);
    // Goes on only in the tick where moving turns into rest, so the moving pieces noted in the
    // cells are cleared once per stop.
    if (wasStopped || !mIsAllStop) return;
    for (const Vector2Int cell : mPG.Cells->PhaseArea()) mPG.Cells->SetMovingPObj(cell, nullptr);
    mIsAllStopTrg = true;
}

bool BoardTick::RetireAndScan(bool isMoving, bool& isAllStay) {
    PieceList& all = mPG.Cells->mPObjList;
    // Runs backwards, so that RemoveAt doesn't shift pieces that are yet to be visited.
    for (int32_t i = all.Count() - 1; i >= 0; --i) {
        PuzzleObject* piece = all[i];
        if (piece->mDestroyed) {
            all.RemoveAt(i);
            // A piece with display time left changes to the other list and is recycled by
            // RetireLingering, so it is in one list at a time.
            if (piece->mDestroyedAfterDisplayTimer > 0) mDisiplayAfterDestroyPObjList.Add(piece);
            else mPG.Placement->Recycle(piece);
            continue;
        }
        isMoving = isMoving || !piece->IsStay() || piece->mActionPiecePlaying || mIsCrushTrig;
        isAllStay = isAllStay && piece->IsStayState();
    }
    return isMoving;
}

// Removes destroyed pieces that stay visible for a while, once their time is over.
void BoardTick::RetireLingering(float deltatime) {
    for (int32_t i = mDisiplayAfterDestroyPObjList.Count() - 1; i >= 0; --i) {
        PuzzleObject* piece = mDisiplayAfterDestroyPObjList[i];
        // A piece that joined the list in this tick already loses time here, since RetireAndScan
        // runs before.
        piece->mDestroyedAfterDisplayTimer -= deltatime;
        if (piece->mDestroyedAfterDisplayTimer > 0) continue;
        piece->SetDisplay(false);
        mDisiplayAfterDestroyPObjList.RemoveAt(i);
        mPG.Placement->Recycle(piece);
    }
}

// Builds a report of what keeps the board or the stage from going on, one line for each cause. If
// there is none, it consists of the first line with the states of stage and turn.
Text BoardTick::WhatHoldsUp() const {
    Text report = Format("the stage is at {0}, its turn at {1}\n", EnumName(mPG.Flow->mState),
                         EnumName(mPG.Turns->mTurnProcessState));
    for (const PuzzleObject* piece : mPG.Cells->mPObjList)
        if (!piece->IsStay() || piece->mActionPiecePlaying || piece->mResisteredContinurousTurnPO)
            report +=
                Format("{0} at {1}, {2}: {3}, {4}, for {5:F2} s more{6}\n", EnumName(piece->GetKind()),
                       piece->mBoardPos.x, piece->mBoardPos.y, EnumName(piece->mState), EnumName(piece->mMoveState),
                       piece->mWaitTimer, piece->mActionPiecePlaying ? ", while it acts" : "");
    // All conditions are evaluated when the array is built, and those that hold add their line in
    // this order.
    const struct {
        bool IsSo;
        const char* What;
    } others[] = {{!mPG.Matches->mMatchInfoList.IsEmpty(), "matches wait to be carried out"},
                  {mPG.Mixes->IsExistSPMixEffect(), "the effect of a mix has not ended"},
                  {mPG.Gadgets->IsActionPOPlaying(), "a piece acts"},
                  {mPG.Gadgets->IsGimmickPerforming(false), "a gimmick acts"},
                  {mPG.Gadgets->IsReadyActionGimmik(), "a gimmick is about to act"},
                  {mPG.Gadgets->IsReadyActionPO() && !mPG.Turns->HaveGimmicksMoved(), "a piece is about to act"},
                  {!mPG.Flow->IsCanInput(), "the stage is locked"},
                  {mPG.Skills->IsRequestRirePowerSkill(), "a skill is due"},
                  {mPG.Goals->CheckWin(), "the stage is won"},
                  {mPG.Moves->mShuffling, "pieces are shuffled"},
                  {MatchCheckStopFlg, "no matches are looked for"},
                  {mPG.Hud->IsBusy(), "something is shown around the board"}};
    for (const auto& [isSo, what] : others)
        if (isSo) report += Text(what) + "\n";
    return report;
}
