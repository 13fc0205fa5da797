#include "puzzle/stage/StageFlow.h"

#include "app/StageContext.h"
#include "design/puzzle/BoardParameterData.h"
#include "engine/frame/Time.h"
#include "puzzle/board/BoardCells.h"
#include "puzzle/board/BoardInput.h"
#include "puzzle/board/BoardLayout.h"
#include "puzzle/board/BoardMarkers.h"
#include "puzzle/board/BoardPlacement.h"
#include "puzzle/board/BoardTick.h"
#include "puzzle/board/GravityLines.h"
#include "puzzle/board/Hints.h"
#include "puzzle/board/Matching.h"
#include "puzzle/board/MoveSearch.h"
#include "puzzle/board/PieceCounts.h"
#include "puzzle/board/Refill.h"
#include "puzzle/board/SpawnRatios.h"
#include "puzzle/boosters/ComboRush.h"
#include "puzzle/effects/PuzzleEffects.h"
#include "puzzle/effects/Ripples.h"
#include "puzzle/gimmicks/BlockGroups.h"
#include "puzzle/gimmicks/Gimmicks.h"
#include "puzzle/special/SpecialMix.h"
#include "puzzle/special/SpecialSelection.h"
#include "puzzle/stage/StageClock.h"
#include "puzzle/stage/StageGoals.h"
#include "puzzle/stage/StageScore.h"
#include "puzzle/stage/StageTurns.h"

using namespace Define::Puzzle;

namespace {

constexpr float ModelFrame = 0.033333335f, SkipFrame = 1 / 60.0f;

} // namespace

void StageFlow::ChangeState(STATE state) {
    if (state == mState) return;
    mState = state;
    IsChangeStateTrg = mStateChange = true;
}

bool StageFlow::CreateStage(const Shared<BoardParameterData>& board) {
    mPG.Placement->Reset();
    mPG.Tick->Reset();
    mPG.Matches->Reset();
    mPG.Spawns->Reset();
    mPG.Mixes->Reset();
    mPG.Selection->Reset();
    mPG.Clock->Reset();
    mPG.Waves->InitRipple();
    mPG.Effects->Reset();
    mPG.Score->Reset();
    mPG.Turns->Reset();
    mPG.Combos->ResetCombo(true, false, false);
    mPG.Appeals->ResetAppealSpHint(true);
    mPG.Layout->Reset(board);
    inputLockFlg = 0;
    mClearBonusDoing = mClinchedWin = mIsChangingPhase = mShuffleLose = false;

    mPG.Spawns->InitSpawnRandom();
    mPG.Ratios->InitSPSpawnPORatio();
    BoardCells& cells = *mPG.Cells;
    for (int32_t phase = 0, count = mPG.Goals->PhaseCount(); phase < count; ++phase)
        cells.mBoardPhaseData.Add(mPG.Layout->CreateBoard_Bg(phase));
    cells.mBoardPhaseIndex = cells.mBoardPhaseData.Count() - 1;
    mPG.Blocks->Reset();
    mPG.Layout->CreateBoard_Step1();
    mPG.Ratios->InitSPSpawnPORatio();
    const bool isPlayable = FillBoard();
    mPG.Blocks->InitBlocks();
    mPG.Markers->Create();
    cells.mPlacableIdxArea = cells.Phase().bi_plcableIdxArea;
    mPG.Counts->CheckPOConditionKindList();
    mPG.Goals->SetUp();
    ChangeState(STATE::NORMAL);
    return isPlayable;
}

// Puts a coloured piece wherever one can lie, and sees to it that each phase begins with a move and without a match.
bool StageFlow::FillBoard() {
    BoardCells& cells = *mPG.Cells;
    for (int32_t x = 0; x < cells.FieldArraySizeX; ++x)
        for (int32_t y = 0; y < cells.FieldArraySizeY; ++y) {
            const PuzzleBgObject* cell = cells.GetBgObject(x, y);
            if (!cell || !cell->mIsInitialFill ||
                !mPG.Placement->IsPlacable(x, y, PO_LAYER::NORMAL, PO_SIZE::X1Y1, nullptr, false))
                continue;
            mPG.Placement->CreatePuzzleObject(mPG.Ratios->GetRandomPOKind(), PO_FORM::NORMAL, {x, y}, PO_LAYER::NORMAL,
                                              0, false);
        }
    bool isPlayable = true;
    for (int32_t phase = cells.mBoardPhaseData.Count() - 1; phase >= 0; --phase) {
        cells.mBoardPhaseIndex = phase;
        mPG.Moves->Shuffle(true, {&mPG, [&](bool hasMove) { isPlayable = isPlayable && hasMove; }}, false);
    }
    cells.mBoardPhaseIndex = cells.mBoardPhaseData.Count() - 1;
    return isPlayable;
}

void StageFlow::Update() {
    StageContext& stage = GetStageContext();
    // Without a picture nobody waits for the frame; a stage that never rests goes on in the next one.
    constexpr int32_t MostSteps = 100000;
    for (int32_t step = 0; step < MostSteps; ++step) {
        stage.PuzzleDeltaTime = stage.PuzzleSkip ? SkipFrame : Time::Delta();
        stage.PuzzleFrameDeltaMul = stage.PuzzleDeltaTime / ModelFrame;
        Step();
        if (!stage.PuzzleSkip || (IsBoardSettled() && !mPG.Turns->IsTurnProcessStart())) break;
    }
    mPG.Effects->Update(Time::Delta());
    if (stage.PuzzleSkip) return;
    mPG.Tick->UpdatePuzzleObjectGO();
    mPG.Waves->BoundSoundUpdate(Time::Delta());
}

void StageFlow::Step() {
    const float deltatime = GetStageContext().PuzzleDeltaTime;
    mPG.Input->mInputSpanTime = std::max(mPG.Input->mInputSpanTime - deltatime, 0.0f);
    mPG.Mixes->UpdateSafeTimer(mPG.Tick->isPOFallWait ? deltatime : 0);
    do {
        mStateChange = false;
        if (mState == STATE::NORMAL) StateNormal();
        else if (mState == STATE::SHUFFLE) StateShuffle();
    } while (mStateChange);
    IsChangeStateTrg = false;

    mPG.Waves->CheckAllRippleEffect();
    mPG.Waves->UpdateRipples();
    mPG.Tick->UpdatePuzzleObjects(deltatime);
    mPG.Clock->UpdatePuzzleInvokers(deltatime);
    mPG.Placement->CheckBgRefresh();
}

bool StageFlow::IsBoardSettled() const {
    const BoardTick& tick = *mPG.Tick;
    return tick.mIsAllStop && !tick.mIsAllStopTrg && tick.mIsProcessedMoveCheckAfterCrushProcess &&
           mPG.Matches->mMatchInfoList.IsEmpty() && !mPG.Turns->IsExistContinurousTurnPO();
}

void StageFlow::StateNormal() {
    const float deltatime = GetStageContext().PuzzleDeltaTime;
    if (!IsBoardSettled() || mPG.Placement->mBoardDirty) return mPG.Gravity->UpdateGravityEffect(deltatime, false);
    mPG.Input->CheckSelectTouch();
    if (!mPG.Turns->IsTurnProcessStart() && !mPG.Turns->IsRunning() && mPG.Placement->mNeedCheckShuffle &&
        !mPG.Actors->IsGimmickPerforming(false)) {
        mPG.Placement->mNeedCheckShuffle = false;
        if (mPG.Moves->CheckShuffle(false, true)) {
            Lock(Shuffle);
            return ChangeState(STATE::SHUFFLE);
        }
    }
    mPG.Turns->TurnProcess();
    mPG.Appeals->UpdateAppeal(deltatime);
    mPG.Gravity->UpdateGravityEffect(deltatime, false);
}

void StageFlow::StateShuffle() {
    if (!IsChangeStateTrg) return;
    const auto finished = [this](bool hasMove) {
        Unlock(Shuffle);
        mShuffleLose = !hasMove;
        ChangeState(STATE::NORMAL);
    };
    mPG.Moves->Shuffle(false, {&mPG, finished}, false);
}
