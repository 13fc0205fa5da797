// Falls and swaps of a piece: its path in segments, and its movement in each frame.
#include "core/define/Anime.h"
#include "puzzle/PuzzleUtil.h"
#include "puzzle/board/BoardCells.h"
#include "puzzle/board/BoardLayout.h"
#include "puzzle/board/BoardMarkers.h"
#include "puzzle/board/BoardPlacement.h"
#include "puzzle/board/FallSearch.h"
#include "puzzle/board/PieceCounts.h"
#include "puzzle/boosters/ComboRush.h"
#include "puzzle/define/Motion.h"
#include "puzzle/effects/Ripples.h"
#include "puzzle/pieces/PieceEffects.h"
#include "puzzle/pieces/PuzzleObject.h"
#include "puzzle/stage/StageFlow.h"
#include "session/StageContext.h"

using namespace Define::Puzzle;
using Define::Anime::PO_ANIMIDX;

namespace {

// Speeds here are distances for a frame of factor 1, so each step is the velocity times this
// factor. A frame with factor 2 moves a piece twice as far.
float FrameFactor() { return GetStageContext().PuzzleFrameDeltaMul; }

Vector2 Flat(Vector3 at) { return {at.x, at.y}; }

Vector2 Midpoint(Vector3 a, Vector3 b) { return (Flat(a) + Flat(b)) * 0.5f; }

} // namespace

void PuzzleObject::CopyToMoveInfoList(const List<MoveInfo>& moves) {
    mMoveInfoList.Clear();
    for (const MoveInfo& move : moves) mMoveInfoList.Add(move);
}

// A warp needs two segments, since the piece passes the edge of the cell at its entrance and its exit.
void PuzzleObject::MakeMoveInfoDetailList(const List<MoveInfo>& moves, List<MoveInfoDetail>& details) {
    details.Clear();
    const auto coords = [this](Vector2Int cell) { return mPG.Cells->GetDefaultCoords(Data().mSize, Vector2(cell)); };
    for (const MoveInfo& move : moves) {
        const WarpInfo* warp = move.warp ? mPG.Layout->GetWarpInfo(move.warpindex) : nullptr;
        // A warp is used only if both its ends have their background object. Otherwise the move
        // becomes one straight segment between the two cells.
        if (!warp || !warp->warpInBgObj || !warp->warpOutBgObj) {
            details.Add({coords(move.startpos), coords(move.distpos), move.grvdir, false, -1, false, move.collectable,
                         move.traileffect});
            continue;
        }
        const Vector2Int in = warp->warpInBgObj->mBoardPos, out = warp->warpOutBgObj->mBoardPos;
        const GRAVITY_DIR outDir = warp->warpOutBgObj->mGravityDir;
        // The midpoint between the warp's cell and the next cell in the direction of movement is
        // their shared edge. If the cells lie at x 2 and x 3, the edge is at 2.5.
        const Vector2 left = Midpoint(coords(in), coords(in + StepOf(move.grvdir)));
        const Vector2 entered = Midpoint(coords(out), coords(out - StepOf(outDir)));
        details.Add(
            {coords(move.startpos), {left.x, left.y, 0}, move.grvdir, false, move.warpindex, true, false, false});
        details.Add(
            {{entered.x, entered.y, 0}, coords(move.distpos), outDir, true, move.warpindex, true, false, false});
    }
}

// Takes the first segment off the list, which must not be empty. The start is passed in because a
// piece may set off from its present position instead of the segment's startpos. mMoveDist is left
// alone, so callers must set it themselves.
void PuzzleObject::BeginSegment(Vector2 from) {
    mPlayingMoveInfoDetail = mMoveInfoDetailList[0];
    mMoveInfoDetailList.RemoveAt(0);
    mMoveStartCoords = from;
    mMoveTargetCoords = Flat(mPlayingMoveInfoDetail.distpos);
    mMoveVector = mMoveTargetCoords - mMoveStartCoords;
    mMoveTgDist = mMoveVector.Length();
    // The vector becomes a unit direction: from (0, 0) to (0, -3) gives length 3 and direction (0,
    // -1). A segment without length gets a zero vector, which avoids a division by zero.
    mMoveVector = mMoveTgDist > 1e-5f ? mMoveVector / mMoveTgDist : Vector2();
}

// Starts a fall along the given path. With startTiming false the piece keeps its velocity, unless
// it takes over that of a falling piece ahead.
void PuzzleObject::StartMove(const List<MoveInfo>& moves, Vector2 start, bool startTiming, bool forSpawn) {
    if (moves.IsEmpty()) return;
    MakeMoveInfoDetailList(moves, mMoveInfoDetailList);
    const Vector2Int to = moves.Last().distpos;
    const bool isCollected = moves.Last().collectable;

    // From now on, the board has the piece in its new cell.
    RemoveFromMovingPOArray();
    // mBoardPos is still the cell that the piece leaves, so this has to happen before the piece is
    // placed at its destination.
    mPG.Cells->SetMovingPObj(mBoardPos, this);
    mLastMovingPos = mBoardPos;
    mPG.Placement->HidePuzzleObjectSelf(this, mBoardPos, mLayer, false); // a tank may have taken the cell
    mPG.Placement->PlacePuzzleObject(this, to, mLayer, isCollected, false);
    mPG.Placement->AdjustPuzzleObjectForFollowPiece(this, false, isCollected);

    const PuzzleObject* ahead = mPG.Falls->GetFallBlockPO(mBoardPos, Data().mSize, this, 1);
    const float combo = mPG.Combos->mAddFallSpeedByComboNow;
    // The flag makes the next Fall skip gravity once if it no longer finds a falling piece ahead,
    // since the speed has just been copied.
    mVelocityAdjustedFrame = ahead && ahead->mMoveState == MOVE_STATE::MOVE_FALL;
    if (mVelocityAdjustedFrame) mVelocity = ahead->mVelocity; // pieces in a column fall together
    else if (startTiming)
        mVelocity = (forSpawn ? MOVE_SPEED_MAX * SPAWN_SPEED_MUL : mInitVelocityRate * MOVE_INIT_SPEED) * combo;
    BeginSegment(start);
    mMoveDist = 0;
    PieceEffects::TrailEffect(*this, mPlayingMoveInfoDetail.traileffect);
    ChangeMoveState(MOVE_STATE::MOVE_FALL);
}

// The path must already be in mMoveInfoList; an empty one starts nothing. Unlike StartMove, this
// method does not place the piece in a cell itself. A velocity of 0 selects SWAP_INIT_SPEED.
void PuzzleObject::StartSwap(float velocity) {
    if (mMoveInfoList.IsEmpty()) return;
    MakeMoveInfoDetailList(mMoveInfoList, mMoveInfoDetailList);
    BeginSegment(Flat(mMoveInfoDetailList[0].startpos));
    mMoveDist = 0;
    PieceEffects::TrailEffect(*this, mPlayingMoveInfoDetail.traileffect);
    mVelocity = velocity == 0 ? SWAP_INIT_SPEED : velocity;
    ChangeMoveState(MOVE_STATE::MOVE_SWAP);
}

void PuzzleObject::RemoveFromMovingPOArray() {
    // Another piece may have been registered in this cell since, and its entry must stay.
    if (mPG.Cells->GetMovingPObj(mLastMovingPos) == this) mPG.Cells->SetMovingPObj(mLastMovingPos, nullptr);
    mLastMovingPos = {-1, -1};
}

// True while the piece shows an animation that a landing may replace. The last test relies on the
// APPEAL values from APPEAL_U to APPEAL_DR being consecutive.
bool PuzzleObject::IsWaitAnime() const {
    switch (static_cast<PO_ANIMIDX>(GetNowAnime())) {
        case PO_ANIMIDX::NONE:
        case PO_ANIMIDX::WAIT:
        case PO_ANIMIDX::TAP:
        case PO_ANIMIDX::OFFWAIT:
        case PO_ANIMIDX::APPEAL:
        case PO_ANIMIDX::LANDING:
        case PO_ANIMIDX::LANDING_S: return true;
        default:
            return GetNowAnime() >= static_cast<int32_t>(PO_ANIMIDX::APPEAL_U) &&
                   GetNowAnime() <= static_cast<int32_t>(PO_ANIMIDX::APPEAL_DR);
    }
}

void PuzzleObject::EndMove(GRAVITY_DIR dir, float boundVelocity) {
    PieceEffects::TrailEffect(*this, false);
    mRandingDir = dir;
    SetBound(boundVelocity, dir);
    // A velocity of 0, as at the end of a swap, ends the movement without landing animation or
    // sound.
    if (boundVelocity != 0) {
        if (IsColor && IsWaitAnime()) {
            const auto landing =
                static_cast<int32_t>(boundVelocity >= BOUND_VELOCITY_S ? PO_ANIMIDX::LANDING : PO_ANIMIDX::LANDING_S);
            // Goes back to waiting only if the landing is still the current animation, so that one
            // started in the meantime is not cut off.
            const auto landed = [this, landing] {
                if (GetNowAnime() == landing) ChangeWaitAnime(false);
            };
            ChangeAnime(landing, {&mPG, landed}, true);
        }
        mPG.Waves->PlaySE_Bound();
    }
    RemoveFromMovingPOArray();
    ChangeMoveState(MOVE_STATE::MOVEEND);
}

void PuzzleObject::UpdateMoveLogic(float, bool canStartMove, bool canMove) {
    // Repeats as long as a pass leaves mMoveStateChange set, so one call can take the piece
    // through several states. Destruction during a pass also ends the loop.
    while (!mDestroyed) {
        mMoveStateChange = false;
        switch (mMoveState) {
            case MOVE_STATE::STAY:
                if (canStartMove && canMove) TryToFall();
                break;
            case MOVE_STATE::MOVE_FALL:
                if (!canMove) return; // the piece waits in the air
                Fall();
                break;
            case MOVE_STATE::MOVE_SWAP: Swap(); break;
            case MOVE_STATE::MOVEEND: ChangeMoveState(MOVE_STATE::STAY); break;
        }
        if (!mMoveStateChange) return;
    }
}

// Stops both the start of a fall and a fall in progress. Swaps do not ask for it.
bool PuzzleObject::IsFallPaused() const {
    return mPG.Flow->mState == StageFlow::STATE::BOOSTER_WAIT || mPG.Combos->IsRireRireRush();
}

void PuzzleObject::TryToFall() {
    if (!Data().isMovable || !mIsMovable || mState != STATE::STAY || IsFallPaused()) return;
    // The search writes its path to mMoveInfoList, and an empty list means that the piece stays.
    // The fall begins at the displayed position, so the piece does not jump to its cell first.
    mPG.Falls->SearchMoveTargetOne(mBoardPos, this, Data().isCollectable, Data().mSize, mMoveInfoList, false);
    if (!mMoveInfoList.IsEmpty()) StartMove(mMoveInfoList, Flat(localPosition), true, false);
}

// Begins the next segment, and carries over the distance that the piece has moved beyond the last one.
void PuzzleObject::NextSegment(Vector2& at, bool isSwap) {
    // Must be read before BeginSegment replaces mMoveTgDist. With 1.3 moved on a segment of length
    // 1, the next segment begins at 0.3.
    const float carried = mMoveDist - mMoveTgDist;
    const bool isWarp = mMoveInfoDetailList[0].warp;
    // After a warp the piece reappears at the exit's edge. Otherwise it goes on from the exact end
    // of the last segment, so no error builds up.
    BeginSegment(isWarp ? Flat(mMoveInfoDetailList[0].startpos) : mMoveTargetCoords);
    if (isWarp) {
        mPG.Markers->PlayWarpingAnimation(mPlayingMoveInfoDetail.warpindex, true);
        mPG.Markers->PlayWarpingAnimation(mPlayingMoveInfoDetail.warpindex, false);
    }
    // The trail would be folded where the piece turns back.
    if (isWarp || isSwap) PieceEffects::TrailEffect(*this, false);
    PieceEffects::TrailEffect(*this, isSwap || mPlayingMoveInfoDetail.traileffect);
    at = mMoveStartCoords + mMoveVector * carried;
    mMoveDist = carried;
}

void PuzzleObject::Land(Vector2& at, float bound) {
    at = Flat(mPlayingMoveInfoDetail.distpos);
    if (mPlayingMoveInfoDetail.collectable) {
        // OnCollectRequest does not set the crush ID, so the one from an earlier hit would
        // otherwise remain.
        mCrushInfo.mCrushID = 0;
        OnCollectRequest(PuzzleUtil::GetTriggerUniqueNumber(), mBoardPos, 0, 0);
    }
    EndMove(mPlayingMoveInfoDetail.grvdir, bound);
}

void PuzzleObject::Fall() {
    if (IsFallPaused()) return;
    const float combo = mPG.Combos->mAddFallSpeedByComboNow, frame = FrameFactor();
    const PuzzleObject* ahead = mPG.Falls->GetFallBlockPO(mBoardPos, Data().mSize, this, 1);
    // Copying the speed without adding gravity keeps the gap to the piece ahead constant.
    if (ahead && ahead != this && ahead->mMoveState == MOVE_STATE::MOVE_FALL) {
        mVelocity = ahead->mVelocity;
    } else {
        if (!mVelocityAdjustedFrame) mVelocity += GRAVITY * mGravityRate * frame * combo;
        mVelocityAdjustedFrame = false;
        mVelocity = std::min(mVelocity, MOVE_SPEED_MAX * combo);
    }
    const float step = mVelocity * frame;
    Vector2 at = Flat(localPosition) + mMoveVector * step;
    mMoveDist += step;
    // If the cell is not on the board under the current condition, the segment counts as finished.
    // The loop below then looks for the next one at once, with nothing carried over.
    if (!mPG.Cells->CheckOnBoard(static_cast<float>(mBoardPos.x), static_cast<float>(mBoardPos.y),
                                 mPG.Counts->GetConditionIndex())) {
        mVelocity = 0;
        mMoveDist = mMoveTgDist;
    }
    // A long step can finish several segments in one frame. With segments of length 1 and 2.3
    // moved, the first pass leaves 1.3 and the second leaves 0.3, which ends the loop.
    while (mMoveDist >= mMoveTgDist) {
        if (!mMoveInfoDetailList.IsEmpty()) {
            NextSegment(at, false);
            continue;
        }
        // Cells may have become free during the fall, so the piece lands only if a new search
        // finds no further path.
        mPG.Falls->SearchMoveTargetOne(mBoardPos, this, Data().isCollectable, Data().mSize, mMoveInfoList, false);
        if (mMoveInfoList.IsEmpty()) {
            Land(at, std::min(mVelocity * BOUND_MUL, BOUND_SPEED_MAX));
            break;
        }
        // The piece continues with the same speed.
        const float carried = mMoveDist - mMoveTgDist;
        StartMove(mMoveInfoList, mMoveTargetCoords, false, false);
        // StartMove has set the distance to 0, so the carried part has to be restored after it.
        mMoveDist = carried;
        at = mMoveStartCoords + mMoveVector * carried;
        if (mMoveTgDist <= 0) break; // no destination; tries again in the next frame
    }
    localPosition = {at.x, at.y, PuzzleUtil::CalPuzzleObjectZ(at.x, at.y)};
    if (mCreateBgObj && mCreateBgObj->mIsSpplyBox && localScale == Vector3()) ShowOutsideBox();
}

// Shows a piece from a supply box once it has left the box.
void PuzzleObject::ShowOutsideBox() {
    const Vector2Int cell = mPG.Cells->GetPOPosFromDefaultCoords(localPosition), box = mCreateBgObj->mBoardPos;
    const Vector2Int out = StepOf(mCreateBgObj->mGravityDir), away = cell - box;
    // The dot product is positive once the piece is on the exit side. With an exit step of (0,
    // -1), one cell out gives 1, while the box's own cell gives 0 and keeps the piece hidden.
    if (away.x * out.x + away.y * out.y > 0) localScale = {1, 1, 1};
}

void PuzzleObject::Swap() {
    float step = mVelocity * FrameFactor();
    mMoveDist += step;
    // Cuts the step so that the piece stops at the target. From 0.9 on a segment of length 1, a
    // step of 0.3 becomes 0.1, while mMoveDist keeps 1.2 so that NextSegment can carry over 0.2.
    step -= std::max(mMoveDist - mMoveTgDist, 0.0f);
    Vector2 at = Flat(localPosition) + mMoveVector * step;
    while (mMoveDist >= mMoveTgDist) {
        if (mMoveInfoDetailList.IsEmpty()) {
            Land(at, 0);
            break;
        }
        NextSegment(at, true);
    }
    localPosition = {at.x, at.y, PuzzleUtil::CalPuzzleObjectZ(at.x, at.y)};
}
