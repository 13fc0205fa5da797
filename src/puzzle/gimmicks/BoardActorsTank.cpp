// The tank, which runs over everything on its track.
#include "assets/AddressableKeyEnum.h"
#include "assets/ResManager.h"
#include "core/define/PieceKind.h"
#include "design/puzzle/PuzzleBoardUtil.h"
#include "design/puzzle/PuzzleObjectExchangeDatas.h"
#include "engine/draw/TileMap.h"
#include "puzzle/PuzzleUtil.h"
#include "puzzle/board/BoardCells.h"
#include "puzzle/board/BoardPlacement.h"
#include "puzzle/board/PieceCounts.h"
#include "puzzle/define/Motion.h"
#include "puzzle/define/Tables.h"
#include "puzzle/gimmicks/BoardActors.h"
#include "puzzle/gimmicks/PieceAct.h"
#include "puzzle/gimmicks/Walkers.h"
#include "puzzle/pieces/PuzzleObjectGO.h"
#include "puzzle/pieces/views/GimmickAnime.h"
#include "puzzle/stage/StageClock.h"
#include "puzzle/stage/StageGoals.h"

using namespace Define::Puzzle;
using K = PO_KIND;

namespace {

constexpr float Look = 0.05f, LongestWait = 3; // seconds, for pieces that are busy

// True if the tank has removed the piece from its cell, but the hit hasn't destroyed it.
bool IsRunOver(const PuzzleObject& piece) {
    // A piece that is hit keeps its mBoardPos after RunOver takes it out of the cell, so finding
    // something else there, or nothing, shows that it was run over. The top overlay is left out
    // because RunOver doesn't remove pieces from it.
    return piece.mCrushInfo.mCrushReason == CRUSHREASON::TANK && !piece.mDestroyed &&
           piece.mLayer != PO_LAYER::OVERLAY2 &&
           piece.mPG.Cells->GetPuzzleObject(piece.mBoardPos, piece.mLayer) != &piece;
}

void Start(PuzzleObject& tank) {
    PuzzleUtil::PlaySE(tank.mPG, AddressableKeyEnum::RC_SE_208);
    tank.ChangeAnime(GimmickAnime::RUN, {}, false);
}

} // namespace

// Each turning point marks the two by two cells that start at its position. If the tile asset is
// missing, the old track is still cleared.
void BoardActors::DrawTrack() {
    if (!m_TrackTileMap) return;
    m_TrackTileMap->Clear();
    const auto tiles = ResManager::Instance()->GetAddressableCacheAsset<PuzzleObjectExchangeDatas>(
        AddressableKeyEnum::BLTIN_PuzzleObjectExchangeData);
    for (const PuzzleObject* point : mPG.Cells->mPObjList) {
        if (!tiles || point->GetKind() != K::TANK_ROTATE) continue;
        for (const Vector2Int step : IDX_X2Y2) {
            const Vector2Int at = PuzzleBoardUtil::PosToTileMapPos(point->mBoardPos + step);
            m_TrackTileMap->SetTile({at.x, at.y, 0}, tiles->mTankNormalTile);
        }
    }
}

void BoardActors::MoveActionTank(PuzzleObject& tank) {
    // Ignores a tank without hits to use up, one that is on its way out, and one whose action is
    // still playing.
    if (tank.mGimmick.MoveCount < 1 || tank.mGimmick.IsLeaving || tank.mActionPiecePlaying) return;
    if (mPG.Cells->CheckOnBoard(tank.mBoardPos)) mPG.Clock->Run(Drive(tank));
}

// Drives cell by cell: hits the covers ahead, waits until the way is clear, runs over the pieces,
// moves, and turns if a turning point says so. Afterwards it cleans up pieces that survived being
// run over, and drives off if it has left the board.
Steps<float> BoardActors::Drive(PuzzleObject& tank) {
    constexpr float CellTime = 0.4f, TurnTime = 0.5f;
    const PieceAct act(tank);
    const PO_SIZE size = tank.Data().mSize;
    GimmickState& state = tank.mGimmick;
    // The state is a reference, so steps added during the waits are driven in this loop too. After
    // a special piece the tank finishes its current step and stops; the steps left over stay in
    // MoveCount for a later call.
    for (bool isStopped = false; state.MoveCount > 0 && !isStopped;) {
        --state.MoveCount;
        const Vector2Int next = tank.mBoardPos + StepOf(state.Direction);
        const bool isOff = !mPG.Cells->IsInPlacableIdxArea(next.x, next.y, size);
        if (!isOff) {
            const Edge edge = EdgeOf(next, state.Direction);
            HitCovers(tank, edge);
            // Looks again every 0.05 s for up to 3 s, which gives covers time to break and busy
            // pieces time to settle.
            for (float waited = 0; waited < LongestWait && !IsClear(tank, edge); waited += Look) co_yield Look;
            if (!act) co_return;
            // If the wait ran out, nothing is crushed, and the test of the place below decides
            // whether the tank is blocked.
            if (IsClear(tank, edge)) isStopped = RunOver(tank, edge);
        }
        if (!mPG.Placement->IsPlacable(next.x, next.y, tank.mLayer, size, &tank, true)) {
            state.MoveCount = 0; // the tank is blocked
            break;
        }
        // The tank's old and new places overlap by two cells, so it leaves the old one before it
        // takes the new one.
        mPG.Placement->HidePuzzleObjectSelf(&tank, tank.mBoardPos, tank.mLayer, false);
        mPG.Placement->PlacePuzzleObject(&tank, next, tank.mLayer, true, false);
        mPG.Placement->AdjustPuzzleObjectForFollowPiece(&tank, false, true);
        Start(tank);
        // Place is read after the tank was put on its new cell, so the move leads there.
        tank.MovePiece(act.Place(), CellTime);
        co_yield CellTime;
        if (!act) co_return;
        // This last step has already gone past the edge; the rest of the way out follows after the
        // cleanup.
        if (isOff) {
            state.IsLeaving = true;
            break;
        }
        const PuzzleObject* point = mPG.Cells->GetPuzzleObject(next, PO_LAYER::SPECIAL);
        // A point that shows the current direction needs no turn, and so no pause or sound.
        if (!point || point->GetKind() != K::TANK_ROTATE || point->mGimmick.Direction == state.Direction) continue;
        state.Direction = point->mGimmick.Direction;
        PuzzleUtil::PlaySE(mPG, AddressableKeyEnum::RC_SE_208);
        if (tank.mGO) tank.mGO->ResetDisplay();
        co_yield TurnTime;
        if (!act) co_return;
    }
    if (!state.IsLeaving) act.Settle();
    // Machines normally survive a hit, but not under a tank.
    for (float waited = 0; waited < LongestWait; waited += Look) {
        bool isAnyLeft = false;
        for (PuzzleObject* piece : mPG.Cells->mPObjList) {
            if (!IsRunOver(*piece)) continue;
            // A piece that is busy is left for the next look; after 3 s the tank stops waiting for
            // it.
            if (piece->IsStay()) mPG.Placement->DestroyPuzzleObject(piece);
            else isAnyLeft = true;
        }
        if (!isAnyLeft) break;
        co_yield Look;
    }
    // Steps through the exit here and passes on its waits, so that it belongs to this run.
    // IsLeaving is already set, which keeps ClearActionTank from starting a second exit.
    if (act && state.IsLeaving)
        for (Steps<float> exit = DriveOff(tank); exit.Next();) co_yield exit.Value();
}

// Returns the two cells that the tank will enter.
BoardActors::Edge BoardActors::EdgeOf(Vector2Int next, GRAVITY_DIR direction) {
    // The tank covers two by two cells from next, and the new ones are on its leading side. For
    // next (4, 3), R gives (5, 3) and (5, 4), L gives (4, 3) and (4, 4), and U gives (4, 4) and
    // (5, 4).
    const Vector2Int first = next + Vector2Int(direction == GRAVITY_DIR::R, direction == GRAVITY_DIR::U);
    const bool isUpright = direction == GRAVITY_DIR::L || direction == GRAVITY_DIR::R;
    return {first, first + Vector2Int(!isUpright, isUpright)};
}

bool BoardActors::Hit(const PuzzleObject& tank, PuzzleObject& piece, Vector2Int cell, int32_t crushId) {
    constexpr int32_t All = 99;
    // A piece that spans both cells of the edge may already be crushed when the second cell is
    // handled.
    if (piece.mDestroyed || piece.mCrushed) return false;
    return piece.OnCrushRequest({.By = {-1, -1, tank.mBoardPos, crushId},
                                 .mCrushReason = CRUSHREASON::TANK,
                                 .mCrushPos = cell,
                                 .CanAddtive = true,
                                 .mCrushDamage = All});
}

// Hits large covers first, since the pieces below can't be hit before.
void BoardActors::HitCovers(const PuzzleObject& tank, const Edge& edge) {
    const int32_t crushId = PuzzleUtil::GetCrushUniqueNumber();
    for (const Vector2Int cell : edge)
        if (PuzzleObject* over = mPG.Cells->GetPuzzleObject(cell, PO_LAYER::OVERLAY2)) Hit(tank, *over, cell, crushId);
}

bool BoardActors::IsClear(const PuzzleObject& tank, const Edge& edge) const {
    for (const Vector2Int cell : edge) {
        // Empty cells and the tank itself are no obstacle. A piece that is still covered, or that
        // can't be run over at the moment, makes the tank wait.
        const PuzzleObject* piece = mPG.Cells->GetPuzzleObject(cell, PO_LAYER::NORMAL);
        if (piece && piece != &tank && (piece->mCoverd || !piece->IsCrashableTankPO())) return false;
    }
    return true;
}

// Returns true if the tank has set off a special piece, and must stop.
bool BoardActors::RunOver(const PuzzleObject& tank, const Edge& edge) {
    bool isStopped = false;
    const int32_t crushId = PuzzleUtil::GetCrushUniqueNumber();
    // The cell is emptied only if the piece accepts the hit, which makes room for the tank before
    // the piece is destroyed. Drive later destroys those that survive.
    const auto crush = [&](PuzzleObject* piece, Vector2Int cell) {
        if (piece && piece != &tank && Hit(tank, *piece, cell, crushId))
            mPG.Placement->RemovePuzzleObject(cell, piece->mLayer, false);
    };
    for (const Vector2Int cell : edge) {
        // Both layers are read before the first hit, because a hit may change what lies in the
        // cell.
        PuzzleObject* over = mPG.Cells->GetPuzzleObject(cell, PO_LAYER::OVERLAY);
        PuzzleObject* piece = mPG.Cells->GetPuzzleObject(cell, PO_LAYER::NORMAL);
        // A special piece below an overlay doesn't stop the tank. The test comes before the hits,
        // while the piece still has its kind.
        isStopped = isStopped || (piece && !over && piece->IsSPKind);
        crush(over, cell);
        crush(piece, cell);
    }
    return isStopped;
}

void BoardActors::ClearActionTank(PuzzleObject* tank) {
    if (!tank) {
        const PieceList tanks = mPG.Goals->IsWanted(PO_CONDITION_KIND::TANK)
                                    ? mPG.Cells->GetPuzzleObjects(K::TANK, PO_LAYER::NORMAL)
                                    : PieceList::Empty();
        if (tanks.IsEmpty()) return;
        tank = tanks[0];
    }
    // The exchange starts the exit once, even if this is called again for the same tank.
    if (!std::exchange(tank->mGimmick.IsLeaving, true)) mPG.Clock->Run(DriveOff(*tank));
}

Steps<float> BoardActors::DriveOff(PuzzleObject& tank) {
    constexpr float Distance = 7.5f, Time = 1.5f, FadeTime = 0.5f;
    const PieceAct act(tank);
    // Frees the cells before the tank drives away, so the board needn't wait for the animation.
    mPG.Placement->HidePuzzleObjectSelf(&tank, tank.mBoardPos, tank.mLayer, false);
    Start(tank);
    tank.MovePiece(tank.localPosition + Walkers::GetPosOffsetMoveOut(tank.mGimmick.Direction, Distance), Time);
    // The fade covers the last 0.5 s of the 1.5 s drive, so the tank starts to vanish after 1 s.
    co_yield Time - FadeTime;
    if (!act) co_return;
    tank.ChangeAnime(GimmickAnime::FADEOUT, {}, true);
    co_yield FadeTime;
    if (!act) co_return;
    // Counted while the piece still exists, since its form is needed. The check of the goals
    // follows once the tank is off the board.
    tank.AddCrushNum(K::TANK, tank.GetForm(), 1, true);
    mPG.Placement->DestroyPuzzleObject(&tank);
    mPG.Counts->CheckPOConditionKindList();
}
