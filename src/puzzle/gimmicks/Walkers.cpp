/*
 * Moves walkers over the board in steps of three cells, brings them back at a numbered point when
 * a step would leave the board, and handles pigs that run off and Grakks that are called. Walk and
 * ClearActionSnoutle change the board at once through Relocate or TakeOff, and the coroutines they
 * start then move the visible piece after it. These coroutines hold a PieceAct and test it after
 * their waits, because the piece may have gone meanwhile. HasMoved allows a walker one attempt
 * until EndTurn clears it, and PointId holds the number of the point at which it will come in
 * next.
 */
#include "puzzle/gimmicks/Walkers.h"

#include "assets/AddressableKeyEnum.h"
#include "core/define/PieceKind.h"
#include "design/puzzle/PuzzleStageData.h"
#include "puzzle/PuzzleUtil.h"
#include "puzzle/board/BoardCells.h"
#include "puzzle/board/BoardPlacement.h"
#include "puzzle/define/Motion.h"
#include "puzzle/effects/BoardCamera.h"
#include "puzzle/gimmicks/PieceAct.h"
#include "puzzle/monsters/MonsterAttacks.h"
#include "puzzle/pieces/PuzzleObjectGO.h"
#include "puzzle/pieces/views/GimmickAnime.h"
#include "puzzle/stage/StageClock.h"
#include "puzzle/stage/StageGoals.h"
#include "session/StageContext.h"

using namespace Define::Puzzle;
using K = PO_KIND;

namespace {

constexpr int32_t StepLength = 3, Points = 5;
// Counts round the points: 1 gives 2, and 5 gives 1. An id outside 1 to 5 also gives 1.
constexpr int32_t NextId(int32_t id) { return id < 1 || id >= Points ? 1 : id + 1; }

} // namespace

// Moving over other pieces

Vector3 Walkers::GetPosOffsetMoveOut(GRAVITY_DIR direction, float distance) {
    return GravityV3Tbl[static_cast<int32_t>(direction)] * distance;
}

// The order matters: the old cells are uncovered and left before the piece is placed and covers
// the new ones. Pieces changed at either end are gathered in one list, and their cover animations
// start only when the board is complete.
void Walkers::Relocate(PuzzleObject& piece, Vector2Int to) {
    BoardPlacement& placement = *mPG.Placement;
    const Vector2Int from = piece.mBoardPos;
    PieceList changed = PieceList::Empty();
    placement.UnCoverLayer(from.x, from.y, piece.Data().mSize, &changed);
    placement.HidePuzzleObjectSelf(&piece, from, piece.mLayer, false);
    placement.PlacePuzzleObject(&piece, to, piece.mLayer, true, false);
    placement.CoverLayer(to.x, to.y, piece.Data().mSize, &changed);
    placement.AdjustPuzzleObjectForFollowPiece(&piece, false, true);
    placement.mBgRefreshRequest = true;
    for (PuzzleObject* each : changed) each->CoverAnimeStart();
}

// Only frees the cells. The object lives on, so that RunOff can still animate it before destroying
// it.
void Walkers::TakeOff(PuzzleObject& piece) {
    PieceList changed = PieceList::Empty();
    mPG.Placement->UnCoverLayer(piece.mBoardPos.x, piece.mBoardPos.y, piece.Data().mSize, &changed);
    mPG.Placement->HidePuzzleObjectSelf(&piece, piece.mBoardPos, piece.mLayer, false);
    mPG.Placement->mBgRefreshRequest = true;
    for (PuzzleObject* each : changed) each->CoverAnimeStart();
}

// Walking

void Walkers::MoveActionSnoutle(PuzzleObject& pig) {
    // A marked pig never walks; if the goal isn't reached yet, it stays where it is.
    if (pig.mGimmick.IsClearCondition) ClearActionSnoutle(&pig);
    else Walk(pig);
}

void Walkers::Walk(PuzzleObject& walker) {
    GimmickState& state = walker.mGimmick;
    if (state.HasMoved || state.IsLeaving || !mPG.Cells->CheckOnBoard(walker.mBoardPos)) return;
    // Set before the tests below, so a walker that is blocked or has no hits left has used up its
    // attempt too.
    state.HasMoved = true;
    if (walker.mHp < 1) return;

    const PO_SIZE size = walker.Data().mSize;
    const auto isFree = [&](Vector2Int cell, const PuzzleObject* self) {
        return mPG.Placement->IsPlacable(cell.x, cell.y, walker.mLayer, size, self, true);
    };
    // Example: a walker at x = 4 with a step of (1, 0) aims for x = 7. The cells between aren't
    // checked, since it jumps over them.
    const Vector2Int ahead = walker.mBoardPos + StepOf(state.Direction) * StepLength;
    if (mPG.Cells->IsInPlacableIdxArea(ahead.x, ahead.y, size)) {
        if (!isFree(ahead, nullptr)) return; // try again after the next move
        Relocate(walker, ahead);
        mPG.Clock->Run(Jump(walker));
    } else if (PuzzleObject* point = NextPoint(state.PointId); point && isFree(point->mBoardPos, &walker)) {
        // The walker holds the cells at the point from now on, though it is still seen walking off
        // at the old place.
        Relocate(walker, point->mBoardPos);
        mPG.Clock->Run(GoRound(walker, *point));
    }
}

Steps<float> Walkers::Jump(PuzzleObject& walker) {
    constexpr float TakeOffTime = 0.18f, FlightTime = 0.56666666f, LandingTime = 0.2f; // must match the animation
    // Relocate has already run, so act.Place() is the destination, while localPosition is still
    // the old place.
    const PieceAct act(walker);
    walker.ChangeAnime(GimmickAnime::JUMP, {}, true);
    co_yield TakeOffTime;
    if (!act) co_return;
    if (walker.GetKind() == K::SNOUTLE) PuzzleUtil::PlaySE(mPG, AddressableKeyEnum::RC_SE_172);
    walker.MovePiece(act.Place(), FlightTime);
    co_yield FlightTime + LandingTime;
    if (act) act.Settle();
}

Steps<float> Walkers::GoRound(PuzzleObject& walker, PuzzleObject& point) {
    constexpr float Distance = 4.3f, Time = 0.5f;
    const PieceAct act(walker);
    // Copied before the wait, since the point may have changed by the time its values are used.
    const GimmickState entry = point.mGimmick;
    walker.ChangeAnime(GimmickAnime::FADEOUT, {}, true);
    if (walker.GetKind() == K::SNOUTLE) PuzzleUtil::PlaySE(mPG, AddressableKeyEnum::RC_SE_172);
    walker.MovePiece(walker.localPosition + GetPosOffsetMoveOut(walker.mGimmick.Direction, Distance), Time);
    co_yield Time;
    if (!act) co_return;
    // Having come in at point 3, for example, the walker will look for point 4 next. The direction
    // changes only here, because the way out above still needed the old one.
    walker.mGimmick.PointId = NextId(entry.PointId);
    walker.mGimmick.Direction = entry.Direction;
    if (walker.mGO) walker.mGO->ResetDisplay();
    walker.localPosition = act.Place() - GetPosOffsetMoveOut(entry.Direction, Distance); // start behind the point
    walker.ChangeAnime(GimmickAnime::FADEIN, {}, true);
    walker.MovePiece(act.Place(), Time);
    co_yield Time;
    if (act) act.Settle();
}

PuzzleObject* Walkers::NextPoint(int32_t id) const {
    // Makes six probes for five points, because an invalid id uses up the first one. From 0 it
    // tries 1 to 5; from 4 it tries 4, 5, 1, 2, 3 and 4 again. Missing points are passed over, and
    // one of several with the same number is picked at random. The kinds of the points must have
    // consecutive values.
    for (int32_t probe = 0; probe <= Points; ++probe, id = NextId(id)) {
        if (id < 1 || id > Points) continue;
        const K kind = static_cast<K>(static_cast<int32_t>(K::SNOUTLE_POINT_1) + id - 1);
        const PieceList points = mPG.Cells->GetPuzzleObjects(kind, PO_LAYER::SPECIAL);
        if (!points.IsEmpty()) return points[PuzzleUtil::Random(0, points.Count())];
    }
    return nullptr;
}

void Walkers::EndTurn(K kind) {
    for (PuzzleObject* walker : mPG.Cells->GetPuzzleObjects(kind, PO_LAYER::OVERLAY2))
        walker->mGimmick.HasMoved = false;
}

// Pigs that have been found

bool Walkers::IsClearConditionSnoutle() const { return mPG.Goals->IsReached(PO_CONDITION_KIND::SNOUTLE); }

void Walkers::ClearActionSnoutle(PuzzleObject* pig) {
    if (!IsClearConditionSnoutle()) return;
    if (!pig) {
        const PieceList pigs = mPG.Cells->GetPuzzleObjects(K::SNOUTLE, PO_LAYER::OVERLAY2);
        if (pigs.IsEmpty()) return;
        pig = pigs[0];
    }
    // Sets the flag and reads its old value in one step, so a second call for the same pig can't
    // take it off the board twice.
    if (std::exchange(pig->mGimmick.IsLeaving, true)) return;
    TakeOff(*pig);
    mPG.Clock->Run(RunOff(*pig));
}

Steps<float> Walkers::RunOff(PuzzleObject& pig) {
    constexpr float Distance = 7.5f, Delay = 0.2f, Time = 1.5f, FadeTime = 0.5f;
    // With false, the turn doesn't wait for the pig, which no longer occupies any cells.
    const PieceAct act(pig, false);
    co_yield Delay;
    if (!act) co_return;
    pig.ChangeAnime(GimmickAnime::RUN, {}, true);
    pig.MovePiece(pig.localPosition + GetPosOffsetMoveOut(pig.mGimmick.Direction, Distance), Time);
    // The fade begins 1 second into the run of 1.5 seconds and lasts 0.5, so both end together.
    co_yield Time - FadeTime;
    if (!act) co_return;
    pig.ChangeAnime(GimmickAnime::FADEOUT, {}, true);
    co_yield FadeTime;
    if (act) mPG.Placement->DestroyPuzzleObject(&pig);
}

// Grakks that a monster calls

PieceList Walkers::Grakks() const { return mPG.Cells->GetPuzzleObjects(K::GRAKK, PO_LAYER::OVERLAY2); }

bool Walkers::IsClearConditionGrakk() const { return mPG.Goals->IsReached(PO_CONDITION_KIND::GRAKK); }

std::pair<bool, bool> Walkers::EnableCallGrakk() const {
    const PieceList there = Grakks();
    // Reaching the goal or having two Grakks rules out a call. A single one rules it out only
    // while it has hits left; with none left, the result is {true, true}.
    if (IsClearConditionGrakk() || there.Count() > 1) return {false, false};
    const bool isFalling = !there.IsEmpty() && there[0]->mHp < 1;
    return {there.IsEmpty() || isFalling, isFalling};
}

bool Walkers::MonsterQuestEnemyAttackCallGrakk() {
    const PuzzleObject* point = EnableCallGrakk().first ? NextPoint(1) : nullptr;
    if (!point) {
        // Nothing will arrive, so the end of the attack is reported here. Otherwise Arrive reports
        // it.
        mPG.Attacks->SetMonsterAttackEffectFinished(true);
        return false;
    }
    mPG.Camera->BoardShake(1, 40, 0);
    // Passes the cell and number rather than the point, as Arrive may wait for seconds before it
    // uses them.
    mPG.Clock->Run(Arrive(point->mBoardPos, point->mGimmick.PointId));
    return true;
}

// Lets a Grakk appear when the last one has gone. If the cell has been taken meanwhile, none appears.
Steps<float> Walkers::Arrive(Vector2Int cell, int32_t pointId) {
    constexpr float Longest = 5, Look = 0.1f;
    // Looks every 0.1 seconds for about 5 seconds at most, then goes on even if a Grakk is still
    // there.
    for (float waited = 0; waited < Longest && !Grakks().IsEmpty(); waited += Look) co_yield Look;
    BoardPlacement& placement = *mPG.Placement;
    const PO_SIZE size = PuzzleUtil::SizeOf(K::GRAKK);
    if (placement.IsPlacable(cell.x, cell.y, PO_LAYER::OVERLAY2, size, nullptr, true)) {
        PuzzleObject* grakk = placement.MakeSelectPlacePO(K::GRAKK, PO_LAYER::OVERLAY2, cell);
        grakk->mGimmick.PointId = NextId(pointId);
        const Shared<PuzzleStageData> stage = GetStageContext().mPuzzleStageParData;
        // A stage without a positive value leaves the Grakk with the hits it was made with.
        if (stage && stage->mMonsterAttackPowerRange.x > 0) grakk->mHp = stage->mMonsterAttackPowerRange.x;
        grakk->ResetDisplay();
        // The Grakk already stands in this cell. Relocating it there runs the cover step for the
        // pieces beneath it.
        Relocate(*grakk, cell);
    }
    // Reached whether or not a Grakk was placed, so the attack is reported as finished either way.
    mPG.Attacks->SetMonsterAttackEffectFinished(true);
}
