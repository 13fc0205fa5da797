/*
 * Runs the actions of flyers that drift left, of snowmen and of burrowlets. Drift decides at once
 * whether a flyer moves a cell, strikes or stays, and the coroutines DriftOn and Strike then play
 * the result over time, testing their PieceAct after a wait before they touch the piece again.
 * HasMoved holds a flyer to one action until EndTurn clears it. The snowman and burrowlet methods
 * change the board within the call.
 */
#include "puzzle/gimmicks/BoardActors.h"

#include "assets/AddressableKeyEnum.h"
#include "core/define/PieceKind.h"
#include "engine/tween/Ease.h"
#include "puzzle/PuzzleUtil.h"
#include "puzzle/board/BoardCells.h"
#include "puzzle/board/BoardPlacement.h"
#include "puzzle/board/FallSearch.h"
#include "puzzle/board/Matching.h"
#include "puzzle/define/Motion.h"
#include "puzzle/define/Tables.h"
#include "puzzle/effects/PuzzleEffects.h"
#include "puzzle/gimmicks/PieceAct.h"
#include "puzzle/gimmicks/Walkers.h"
#include "puzzle/pieces/PieceCrush.h"
#include "puzzle/pieces/PieceEffects.h"
#include "puzzle/pieces/PuzzleObjectGO.h"
#include "puzzle/pieces/views/GimmickAnime.h"
#include "puzzle/stage/StageClock.h"
#include "puzzle/stage/StageFlow.h"
#include "puzzle/stage/StageHud.h"
#include "puzzle/stage/StageScore.h"

using namespace Define::Puzzle;
using K = PO_KIND;
using engine::Ease;
namespace Key = AddressableKeyEnum;

// Storms and dragon bugs

void BoardActors::Drift(PuzzleObject& flyer, int32_t rank) {
    if (flyer.mGimmick.HasMoved || !mPG.Cells->CheckOnBoard(flyer.mBoardPos)) return;
    // Set before the other tests, so a flyer that is beaten or blocked has used up its action as
    // well.
    flyer.mGimmick.HasMoved = true;
    if (flyer.mHp < 1) return;
    const PO_SIZE size = flyer.Data().mSize;
    const Vector2Int next = flyer.mBoardPos + StepOf(GRAVITY_DIR::L);
    // No usable cell to the left means that the flyer has reached the edge, and it attacks instead
    // of moving.
    if (!mPG.Cells->IsPlacableBG(next.x, next.y, PO_SIZE::X1Y1)) return mPG.Clock->Run(Strike(flyer, rank));
    // Another piece on this layer would lose its cell.
    if (mPG.Cells->IsInPlacableIdxArea(next.x, next.y, size) &&
        !mPG.Cells->GetPuzzleObjectInSize(next.x, next.y, flyer.mLayer, size, &flyer)) {
        // The board changes at once and the picture follows, so flyers handled later in the same
        // turn see the new cell.
        mPG.Walks->Relocate(flyer, next);
        mPG.Clock->Run(DriftOn(flyer));
    }
}

Steps<float> BoardActors::DriftOn(PuzzleObject& flyer) {
    constexpr float Time = 0.2f;
    const PieceAct act(flyer);
    PuzzleUtil::PlaySE(mPG, Key::RC_SE_146);
    flyer.MovePiece(act.Place(), Time);
    co_yield Time;
    if (act) act.Settle();
}

Steps<float> BoardActors::Strike(PuzzleObject& flyer, int32_t rank) {
    constexpr float GlideTime = 0.2f, Between = 0.2f, FlightTime = 0.5f;
    const PieceAct act(flyer);
    mPG.Hud->PlayGuard();
    mPG.Walks->TakeOff(flyer);
    flyer.MovePiece(act.Place() + Vector3(-1.5f, 0.3f, 0), GlideTime, {}, Ease::OutQuad);
    // The rank spaces out attacks that start together: rank 0 waits 0.2 s and rank 2 waits 0.6 s.
    co_yield GlideTime + Between* static_cast<float>(rank);
    if (!act) co_return;
    PieceEffects::MakeStrikeEffect(flyer, FlightTime);
    // The strike effect takes the place of the piece, which stays hidden until it is destroyed
    // after the flight.
    flyer.SetDisplay(false);
    co_yield FlightTime;
    if (!act) co_return;
    // Once the win is certain, the strike is still shown but costs no move.
    if (!mPG.Flow->mClinchedWin) {
        PuzzleUtil::PlaySE(mPG, Key::RC_SE_196);
        mPG.Score->AddMoveNum(-1);
        mPG.Hud->MakeEfCount(-1);
    }
    mPG.Placement->DestroyPuzzleObject(&flyer);
}

void BoardActors::EndTurn(K kind) {
    for (PuzzleObject* piece : mPG.Cells->GetPuzzleObjects(kind, PO_LAYER::OVERLAY2)) piece->mGimmick.HasMoved = false;
}

// Snowmen

// Turns the lower half of the snowman into two special pieces.
void BoardActors::CrushSnowMan(PuzzleObject& snowman, bool isForce) {
    constexpr K Left[] = {K::BOOMERANG, K::BOMB, K::ROCKET_H, K::ROCKET_V};
    const Vector2Int at = snowman.mBoardPos, beside = at + Vector2Int(1, 0);
    if (snowman.GetKind() != K::SNOW_MAN || (!isForce && !mPG.Falls->checkFallPoint(at))) return;
    // Frees the cells other than its own, so that the snowman shrinks to one cell and the one
    // beside it is empty for the new piece.
    for (const Vector2Int step : IDX_X2Y2)
        if (const Vector2Int cell = at + step;
            cell != at && mPG.Cells->GetPuzzleObject(cell, PO_LAYER::NORMAL) == &snowman)
            mPG.Cells->SetPuzzleObject(cell.x, cell.y, PO_LAYER::NORMAL, nullptr);
    // The colour is just a start value; the loop below requests a special kind for this piece too.
    PuzzleObject* other =
        mPG.Placement->CreatePuzzleObject(K::COLOR_O, PO_FORM::NORMAL, beside, PO_LAYER::NORMAL, 0, false);
    PieceCrush::Release(snowman);
    // Both halves draw their kind separately, so they can become the same.
    for (PuzzleObject* piece : {&snowman, other})
        piece->OnChangeKindRequest({.By = {mPG.Matches->GetMatchID(), PuzzleUtil::GetTriggerUniqueNumber(),
                                           piece->mBoardPos, PuzzleUtil::GetCrushUniqueNumber()},
                                    .Kind = Left[PuzzleUtil::Random(0, static_cast<int32_t>(std::size(Left)))],
                                    .mCrushReason = CRUSHREASON::MONSTER_QUEST_AVATER_ATTACK_BONUS});
    PuzzleUtil::PlaySE(mPG, Key::RC_SE_187);
    mPG.Effects->Show(Key::EfcBreakSnowBall, mPG.Cells->GetDefaultCoords(PO_SIZE::X2Y2, Vector2(at)));
    mPG.Placement->SetBoardDirty();
}

// Burrowlets

void BoardActors::UpdateBurrowlet() {
    constexpr int32_t LooksOut = 1, IsUnder = 2;
    for (PuzzleObject* piece : mPG.Cells->GetPuzzleObjects({K::BURROWLET, K::BURROWLET_IN}, PO_LAYER::NORMAL)) {
        // The exchange clears the mark for all burrowlets, also for those that are already under.
        // One that was hit keeps looking out for this turn and can dig in at the next call.
        if (std::exchange(piece->mGimmick.WasHit, false) || piece->mHp != LooksOut) continue;
        piece->mHp = IsUnder;
        // The state has changed by now, so the rules also hold for a piece without graphics.
        if (!piece->mGO) continue;
        piece->mGO->ResetDisplay();
        piece->ChangeAppealAnime(GimmickAnime::BOUNCE);
    }
}
