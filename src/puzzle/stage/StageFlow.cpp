/*
 * Drives a puzzle stage from the creation of its board to the point where StageEnd takes over. A
 * frame reads the touches once and then runs steps of fixed length; a step runs the current state
 * and after it the ripples, the pieces and the timed calls. States hand over to each other through
 * ChangeState, either directly or from a callback that runs when an effect or a bonus is finished.
 * The bits of inputLockFlg keep the player out meanwhile, so a state that sets one relies on a
 * later piece of code to clear it. CreateStage has to come first, since it resets the parts of the
 * game and chooses the adapter that the steps use.
 */
#include "puzzle/stage/StageFlow.h"

#include "assets/AddressableKeyEnum.h"
#include "assets/SoundManager.h"
#include "core/define/PieceKind.h"
#include "design/puzzle/BoardParameterData.h"
#include "design/puzzle/PuzzleStageData.h"
#include "engine/files/Log.h"
#include "engine/frame/Time.h"
#include "puzzle/PuzzleLog.h"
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
#include "puzzle/boosters/BoomerangAssist.h"
#include "puzzle/boosters/Boosters.h"
#include "puzzle/boosters/CatPowerSkills.h"
#include "puzzle/boosters/ComboRush.h"
#include "puzzle/boosters/PreBoosters.h"
#include "puzzle/boosters/RushMode.h"
#include "puzzle/define/Motion.h"
#include "puzzle/effects/PuzzleEffects.h"
#include "puzzle/effects/Ripples.h"
#include "puzzle/gimmicks/BlockGroups.h"
#include "puzzle/gimmicks/BoardActors.h"
#include "puzzle/gimmicks/Carpets.h"
#include "puzzle/gimmicks/Gimmicks.h"
#include "puzzle/lessons/SequenceTutorials.h"
#include "puzzle/monsters/PuzzleMonsterQuestAdapter.h"
#include "puzzle/monsters/PuzzleRepelAdapter.h"
#include "puzzle/pieces/PieceViews.h"
#include "puzzle/pieces/PuzzleObject.h"
#include "puzzle/special/BoomerangTargeting.h"
#include "puzzle/special/SpecialMix.h"
#include "puzzle/special/SpecialSelection.h"
#include "puzzle/stage/ClearBonus.h"
#include "puzzle/stage/LoseStreakAssist.h"
#include "puzzle/stage/ReversalChance.h"
#include "puzzle/stage/StageClock.h"
#include "puzzle/stage/StageEnd.h"
#include "puzzle/stage/StageGoals.h"
#include "puzzle/stage/StageHud.h"
#include "puzzle/stage/StageLaunch.h"
#include "puzzle/stage/StageMissions.h"
#include "puzzle/stage/StagePhases.h"
#include "puzzle/stage/StageScore.h"
#include "puzzle/stage/StageStart.h"
#include "puzzle/stage/StageTurns.h"
#include "puzzle/stage/StartBonuses.h"
#include "session/StageContext.h"

#include <chrono>

using namespace Define::Puzzle;

namespace {

// ModelFrame is the time at which PuzzleFrameDeltaMul is 1. A step of 1/60 second therefore gives
// a factor of 0.5.
constexpr float ModelFrame = 0.033333335f, StepTime = 1 / 60.0f;

} // namespace

// A shuffle, a booster's selection and a change of phase don't count as playing, so Step doesn't
// advance the adapter's timer during them.
bool StageFlow::IsPuzzlePlaying() const {
    return (inputLockFlg & (Loading | StageLoad)) == 0 &&
           (mState == STATE::NORMAL || mState == STATE::RIRERIRERUSH_TURN_PROCESS ||
            mState == STATE::RIRERIRERUSH_TURN_START || mState == STATE::RIRERIRERUSH_TURN_WAIT);
}

// A change to the current state is ignored and doesn't trigger its first step again. mStateChange
// makes the loop in Step run the new state at once, and IsChangeStateTrg tells that state that
// this is its first run.
void StageFlow::ChangeState(STATE state) {
    if (state == mState) return;
    mState = state;
    IsChangeStateTrg = mStateChange = true;
}

// The quest kind is asked first, so a monster battle wins over a repel stage. Without stage data,
// the choice is between the repel and the default adapter.
void StageFlow::ChooseAdapter() {
    const Shared<PuzzleStageData> stage = GetStageContext().mPuzzleStageParData;
    if (stage && stage->mQuestKind == PuzzleStageData::eQuestKind::MONSTER_BATTLE)
        mPG.PuzzleAdapter = std::make_unique<PuzzleMonsterQuestAdapter>(mPG);
    else if (PuzzleRepelAdapter::IsRepelStage()) mPG.PuzzleAdapter = std::make_unique<PuzzleRepelAdapter>(mPG);
    else mPG.PuzzleAdapter = std::make_unique<PuzzleDefaultAdapter>(mPG);
    mPG.Tick->isPOFallWait = !mPG.PuzzleAdapter->IsRepel(); // these battles run in real time
}

// Under water, pieces sink slowly, and the wind effect is silent.
void StageFlow::SetStageSetting() {
    const bool isUnderWater = PuzzleMonsterQuestAdapter::IsUnderWater();
    MOVE_SPEED_MAX = isUnderWater ? MOVE_SPEED_MAX_UNDERWATER_STAGE : MOVE_SPEED_MAX_DEFAULT;
    // Has to come before the return for water stages, or the sound of the stage before would still
    // be played there.
    mPG.Gravity->onPlayGravitySE.Clear();
    if (isUnderWater) return;
    const auto play = [] {
        SoundManager::Instance()->Play(AddressableKeyEnum::RC_SE_190, {.Port = Define::Common::Port::SE2});
    };
    mPG.Gravity->onPlayGravitySE.Set(&mPG, play);
}

// The order matters: all parts are reset, then the adapter is chosen, then come the cells of all
// phases, the goals and at last the coloured pieces. The first state is entered even if the result
// is false, so the caller has to act on the result.
bool StageFlow::CreateStage(const Shared<BoardParameterData>& board) {
    mPG.Placement->Reset();
    mPG.Tick->Reset();
    mPG.Views->DropSpares();
    mPG.Matches->Reset();
    mPG.Moves->Reset();
    mPG.Spawns->Reset();
    mPG.Mixes->Reset();
    mPG.Selection->Reset();
    mPG.Clock->Reset();
    mPG.Waves->InitRipple();
    mPG.Effects->Reset();
    mPG.Score->Reset();
    mPG.Phases->Reset();
    mPG.Turns->Reset();
    mPG.Combos->ResetCombo(true, false, false);
    mPG.Rush->Reset();
    mPG.Assist->Reset();
    mPG.Skills->InitRirePowerSkill();
    mPG.InStageBoosters->Reset();
    mPG.PreStageBoosters->Reset();
    mPG.Boomerangs->Reset();
    mPG.Tutorials->Reset();
    mPG.Gifts->Reset();
    mPG.Luck->Forget();
    mPG.Appeals->ResetAppealSpHint(true);
    mPG.Gadgets->Reset();
    mPG.Layout->Reset(board);
    ChooseAdapter();
    SetStageSetting();
    // Drops all locks at once, including those that a stage left unfinished. It has to happen
    // before StageLoad is locked below.
    inputLockFlg = m_Failures = 0;
    m_Patience = 0;
    mClearBonusDoing = mClinchedWin = mIsChangingPhase = mShuffleLose = false;

    LoseStreakAssist::Begin();
    StageMissions::OnCreate();
    mPG.Spawns->InitSpawnRandom();
    mPG.Ratios->InitSPSpawnPORatio();
    BoardCells& cells = *mPG.Cells;
    for (int32_t phase = 0, count = mPG.Goals->PhaseCount(); phase < count; ++phase)
        cells.mBoardPhaseData.Add(mPG.Layout->CreateBoard_Bg(phase));
    // Selects the last phase, for example index 2 of 3 phases. FillBoard walks through the phases
    // from the first one and ends at the same index.
    cells.mBoardPhaseIndex = cells.mBoardPhaseData.Count() - 1;
    mPG.Blocks->Reset();
    mPG.Layout->CreateBoard_Step1();
    mPG.Carpet->InitCarpetStateMap();
    mPG.Actors->DrawTrack();
    mPG.Goals->SetUp();
    mPG.Ratios->InitSPSpawnPORatio();
    const bool isPlayable = FillBoard();
    mPG.Blocks->InitBlocks();
    for (PuzzleObject* piece : cells.mPObjList)
        // Shows them awake, now that the goals are known.
        if (piece->GetKind() == PO_KIND::BALLOON_MAKER) piece->ResetDisplay();
    mPG.Markers->Create();
    cells.mPlacableIdxArea = cells.Phase().bi_plcableIdxArea;
    mPG.Gadgets->SetUp();
    mPG.Counts->CheckPOConditionKindList();
    mPG.PuzzleAdapter->SetQuestBoard();
    mPG.Hud->InitialCondition();
    // Stays locked until StateStart has run through its boosters and bonuses. IsPuzzlePlaying is
    // false until then.
    Lock(StageLoad);
    ChangeState(STATE::START_BOARD_SETUP);
    return isPlayable;
}

// Puts a coloured piece into each free cell. Each phase must start with a possible move, and without a match.
bool StageFlow::FillBoard() {
    BoardCells& cells = *mPG.Cells;
    // Stays true as soon as one piece can't avoid a match, and then every phase is shuffled. The
    // call to AvoidMatch stands on the left of the ||, so it still runs for the pieces that
    // follow.
    bool hasMatch = false;
    for (int32_t x = 0; x < cells.FieldArraySizeX; ++x)
        for (int32_t y = 0; y < cells.FieldArraySizeY; ++y) {
            const PuzzleBgObject* cell = cells.GetBgObject(x, y);
            if (!cell || !cell->mIsInitialFill ||
                !mPG.Placement->IsPlacable(x, y, PO_LAYER::NORMAL, PO_SIZE::X1Y1, nullptr, false))
                continue;
            const PO_KIND drawn = mPG.Ratios->GetRandomPOKind();
            PuzzleObject* piece =
                mPG.Placement->CreatePuzzleObject(drawn, PO_FORM::NORMAL, {x, y}, PO_LAYER::NORMAL, 0, false);
            // If no colour avoids a match, the shuffle solves that.
            hasMatch = !mPG.Moves->AvoidMatch(piece, true, false) || hasMatch;
            // AvoidMatch may have given the piece another colour after its display was made for
            // the drawn one.
            if (piece->GetKind() != drawn) piece->ResetDisplay();
        }
    // A second pass, because the pieces under the overlays have to exist first. It notes which
    // kind captures a piece, or NONE, and ties an overlay that follows its piece to it. This comes
    // before the shuffle below.
    for (PuzzleObject* piece : cells.mPObjList) {
        if (piece->mLayer != PO_LAYER::NORMAL) continue;
        PuzzleObject* over = cells.GetUpperOverlayPuzzleObject(piece->mBoardPos.x, piece->mBoardPos.y, true, false);
        piece->SetCapturedKind(over && over->IsCapture ? over->GetKind() : PO_KIND::NONE);
        if (over && over->IsFollowGimmick()) mPG.Placement->Follow(over, piece);
    }
    // Turns false for good if the shuffle of a single phase finds no move. The callback writes to
    // this local variable, so Shuffle has to call it before FillBoard returns.
    bool isPlayable = true;
    for (int32_t phase = 0; phase < cells.mBoardPhaseData.Count(); ++phase) {
        cells.mBoardPhaseIndex = phase;
        mPG.Appeals->ResetAppealSpHint(true);
        if (hasMatch || mPG.Moves->CheckShuffle(true, true))
            mPG.Moves->Shuffle(true, {&mPG, [&](bool hasMove) { isPlayable = isPlayable && hasMove; }}, false);
    }
    return isPlayable;
}

// If a stage throws an error in every frame, or doesn't come to rest after an error, it is ended, since the player
// would be stuck.
void StageFlow::Update() {
    // Counts errors in consecutive frames; one good frame sets the count back to 0. At 60 frames
    // per second, the limit is reached after about a second.
    constexpr int32_t Most = 60;
    // From here on PlayFrame is no longer called, so the count stays at 60 until CreateStage
    // clears it. Step doesn't run either, which is why the trigger is cleared here.
    if (m_Failures == Most) {
        mPG.End->Update(); // leads to the home screen
        IsChangeStateTrg = false;
        return;
    }
    try {
        PlayFrame();
        m_Failures = 0;
    } catch (const std::exception&) {
        constexpr float SecondsToRest = 30; // a long bonus after a win takes nearly as much
        // Each new error starts the 30 seconds again. Step counts them down in game time, so they
        // are 1800 steps, however fast these run.
        m_Patience = mPG.End->IsWatched() ? SecondsToRest : 0;
        // Without a watcher, the count isn't raised, and each error just goes on to the caller.
        // The comparison with == calls Abort once, when the limit is reached.
        if (mPG.End->IsWatched() && ++m_Failures == Most) mPG.End->Abort();
        throw;
    }
}

void StageFlow::PlayFrame() {
    StageContext& stage = GetStageContext();
    // Keeps the two values in proportion: 1/60 second gives a factor of 0.5, and 1/30 second gives
    // 1.
    const auto setTime = [&](float seconds) {
        stage.PuzzleDeltaTime = seconds;
        stage.PuzzleFrameDeltaMul = seconds / ModelFrame;
    };
    setTime(StepTime);
    ReadTouches();
    // Returns before m_Due grows, so skipped frames leave no steps to catch up on later.
    if (stage.PuzzleSkip) return SkipOn();
    // Steps have a fixed length, so that the result doesn't depend on the frame rate.
    m_Due += Time::Delta() / StepTime;
    // Rounds to the nearest number of steps instead of down. From 0, a frame of 1/30 second adds 2
    // and runs two steps; a frame of 0.98 or 1.02 steps runs one, so small variations at 60 frames
    // per second don't cause a frame with none or two. The remainder lies between -0.5 and 0.5, as
    // FrameOfStep expects.
    for (; m_Due >= 0.5f; --m_Due) Step();
    setTime(Time::Delta()); // the following code runs once per frame, not per step
    mPG.Effects->Update(Time::Delta());
    mPG.Tick->UpdatePuzzleObjectGO();
    mPG.Waves->BoundSoundUpdate(Time::Delta());
}

// Runs many steps at once, since nobody watches. The bonus after a win can take long, so it is spread over several
// frames.
void StageFlow::SkipOn() {
    using Clock = std::chrono::steady_clock;
    // About 28 minutes of game time at 1/60 second per step. It ends the loop if the stage keeps
    // moving forever.
    constexpr int32_t MostSteps = 100000;
    constexpr std::chrono::milliseconds Longest(8);
    const auto end = Clock::now() + Longest;
    int32_t steps = 0;
    // Runs at least one step, so that a change made just before is noticed. The time limit of 8 ms
    // applies only during the bonus; otherwise the move is played out within this call. Steps are
    // counted only while the board isn't at rest, so reaching MostSteps means that it never was.
    do Step();
    while (!IsAtRest() && ++steps < MostSteps && !(mClearBonusDoing && Clock::now() > end));
    if (steps == MostSteps) Log::Error("The stage doesn't come to rest:\n" + mPG.Tick->WhatHoldsUp());
    mPG.Effects->Update(Time::Delta());
}

// Called once per frame, since a frame can have any number of steps.
void StageFlow::ReadTouches() {
    // Runs in every state, so a drag also ends if the finger is lifted while the board is busy.
    mPG.Input->EndDragOfLiftedFinger();
    if (mState == STATE::NORMAL && IsBoardSettled() && !mPG.Placement->mBoardDirty) mPG.Input->CheckSelectTouch();
    if (mState == STATE::BOOSTER_SELECT) mPG.InStageBoosters->UpdateBoosterSelect();
    if (mState == STATE::NEKO_CANNON_SELECT) mPG.InStageBoosters->UpdateNekoCannonSelect();
}

void StageFlow::Step() {
    const float deltatime = GetStageContext().PuzzleDeltaTime;
    // Stops at 0, which IsAtRest waits for.
    mPG.Input->mInputSpanTime = std::max(mPG.Input->mInputSpanTime - deltatime, 0.0f);
    mPG.Moves->UpdateShuffle(deltatime);
    mPG.Mixes->UpdateSafeTimer(mPG.Tick->isPOFallWait ? deltatime : 0);
    // Repeats while states hand over, so a chain such as NORMAL, CHANGE_PHASE_WAIT, CHANGE_PHASE
    // can pass within one step. The flag is cleared before the state runs, so that a change inside
    // it is seen. Two states that keep handing over to each other at once would hang the game
    // here.
    do {
        mStateChange = false;
        RunState();
    } while (mStateChange);
    // Cleared only after the loop. A change that comes later in this step, such as from a timed
    // call, keeps its trigger for the next step.
    IsChangeStateTrg = false;
    if (IsPuzzlePlaying()) mPG.PuzzleAdapter->UpdateTimer(deltatime);

    mPG.Waves->CheckAllRippleEffect();
    mPG.Waves->UpdateRipples();
    mPG.Tick->UpdatePuzzleObjects(deltatime);
    mPG.Clock->UpdatePuzzleInvokers(deltatime);
    mPG.Placement->CheckBgRefresh();
    // Positive only after an error. Coming to rest sets it to 0 and ends the watch; falling below
    // 0 calls Abort, and the negative value then stops the countdown.
    if (m_Patience <= 0) return;
    const bool isFine = IsAtRest() || mState == STATE::SEQUENCE_TUTORIAL; // lessons wait for the player
    m_Patience = isFine ? 0 : m_Patience - deltatime;
    if (m_Patience < 0) mPG.End->Abort();
}

void StageFlow::RunState() {
    switch (mState) {
        case STATE::START_BOARD_SETUP: return mPG.Phases->StateBoardSetup();
        case STATE::START_BOARD_MOVE: return mPG.Phases->StateBoardMove();
        // Lets the score finish counting before the board moves on. StateNormal has locked the
        // input for this.
        case STATE::CHANGE_PHASE_WAIT:
            if (!mPG.Score->IsCounting()) ChangeState(STATE::CHANGE_PHASE);
            return;
        case STATE::CHANGE_PHASE: return mPG.Phases->StateNextPhase();
        case STATE::STARTSTAGE_PREBOOSTER: return StateStart();
        case STATE::NORMAL: return StateNormal();
        case STATE::SHUFFLE: return StateShuffle();
        case STATE::POWERUP_BONUS: return StatePowerUp();
        case STATE::SEQUENCE_TUTORIAL: return mPG.Tutorials->StateSequenceTutorial();
        case STATE::BOOSTER_WAIT: return mPG.InStageBoosters->StateWait();
        case STATE::RIRE_POWER_SKILL_CHECK: return mPG.Skills->StateCheck();
        case STATE::RIRE_POWER_SKILL_ACTIVATE: return mPG.Skills->StateActivate();
        case STATE::RIRERIRERUSH_TURN_PROCESS:
        case STATE::RIRERIRERUSH_TURN_START:
        case STATE::RIRERIRERUSH_TURN_WAIT:
        case STATE::RIRERIRERUSH_TURN_END:
        case STATE::RIRERIRERUSH_TURN_END_WAIT: return mPG.Rush->Update();
        case STATE::WIN_START:
        case STATE::WIN_SPPOWAIT:
        case STATE::WIN_SPPOWAIT2:
        case STATE::WIN_BONUS:
        case STATE::WIN_BONUS_STOPWAIT: return mPG.Bonus->Update();
        // Takes all states without a case of their own, including STARTSTAGE_MOVENUM and
        // BOOSTER_SELECT. A new state for play needs a case above.
        default: return mPG.End->Update();
    }
}

// In these states, the board does nothing by itself.
bool StageFlow::IsPlayersTurn() const {
    constexpr STATE Waiting[] = {
        STATE::INIT,      STATE::RELOADSTAGE, STATE::CREATESTAGE,          STATE::RESULT,          STATE::CONTINUE,
        STATE::GOTO_HOME, STATE::RETRY,       STATE::CONTINUE_CHECK_PAUSE, STATE::CONTINUE_CONFIRM};
    if (std::ranges::find(Waiting, mState) != std::end(Waiting)) return true;
    return mState == STATE::BOOSTER_SELECT || mState == STATE::NEKO_CANNON_SELECT ||
           mState == STATE::RIRERIRERUSH_TURN_WAIT;
}

// Pieces that stand still aren't enough: the check for matches after a crush must be done, and no
// found match may be left in the list. mBoardDirty isn't part of this, so callers that depend on
// it test it as well.
bool StageFlow::IsBoardSettled() const {
    const BoardTick& tick = *mPG.Tick;
    return tick.mIsAllStop && !tick.mIsAllStopTrg && tick.mIsProcessedMoveCheckAfterCrushProcess &&
           mPG.Matches->mMatchInfoList.IsEmpty() && !mPG.Turns->IsExistContinurousTurnPO();
}

// Stricter than IsBoardSettled, since SkipOn stops here. It names the things that StateNormal
// would still do by itself, such as a due phase, a check for a shuffle or a running turn. Whatever
// is added there needs a condition here too, or skipping would stop too early.
bool StageFlow::IsAtRest() const {
    if (IsPlayersTurn()) return mPG.Tick->mIsAllStop;
    return mState == STATE::NORMAL && IsBoardSettled() && !mPG.Placement->mBoardDirty && !mPG.Phases->IsNextDue() &&
           !mPG.Placement->mNeedCheckShuffle && !mPG.Turns->IsTurnProcessStart() && !mPG.Turns->IsRunning() &&
           !mPG.PuzzleAdapter->IsAttacking() && !mPG.Assist->IsActivateHollebyBoomerang(true) &&
           mPG.Input->mInputSpanTime <= 0 && !mPG.Tick->mIsPuzzleMoveSomething &&
           !mPG.Gadgets->IsGimmickPerforming(false);
}

// Applies the boosters and bonuses that the player has brought, before the first move.
void StageFlow::StateStart() {
    const bool isWatched = mPG.End->IsWatched();
    if (IsChangeStateTrg && isWatched) mPG.Start->OnBoardReady();
    if (!IsBoardSettled()) return;
    // Leaves this state before the chain begins, so that the chain starts once. Done afterwards,
    // it could overwrite a state that the chain has already set.
    ChangeState(STATE::STARTSTAGE_MOVENUM);
    // Each step calls the next one. If one fails, the stage can't begin.
    const auto step = [this](auto action) {
        // Each step catches its own errors, because it may be called long after StateStart has
        // returned. The open argument list lets the same wrapper serve steps with and without a
        // parameter.
        return [this, action](auto... arguments) {
            try {
                action(arguments...);
            } catch (const std::exception&) {
                mPG.End->OnError();
            }
        };
    };
    const auto play = step([this, isWatched] {
        if (isWatched) mPG.Start->PlayProcess();
        Unlock(StageLoad);
        // A lesson takes the place of the skill check and sets its own lock, so RirePower must not
        // be locked before this line.
        if (StartTutorial()) return;
        Lock(RirePower);
        mPG.Skills->RequestRirePowerPuzzleStart();
        ChangeState(STATE::RIRE_POWER_SKILL_CHECK);
    });
    // The goals are only shown in the first try.
    const bool isNew = isWatched && !StageLaunch::IsNewTry();
    // A new try, or a stage without a watcher, goes straight to play.
    const auto show = step([this, play, isNew] { isNew ? mPG.Hud->DisplayStartView({&mPG, play}) : play(); });
    const auto addMoves = step([this, show] { mPG.PreStageBoosters->AddMoveItemRoutine({&mPG, show}); });
    const auto giveMoves = step([this, addMoves] { mPG.Gifts->EventMoveBonusRoutine({&mPG, addMoves}); });
    // The inner step is built here because hasRoom is known only when the boosters are placed, and
    // it is needed one routine later.
    const auto powerUp = step([this, step, giveMoves](bool hasRoom) {
        const auto watch = step([this, hasRoom, giveMoves] {
            mPG.Gifts->MovieBonusRoutine(hasRoom, {&mPG, giveMoves});
        });
        mPG.Gifts->EventPowerUpBonusRoutine({&mPG, watch});
    });
    // The chain is built from its end, since each step holds a copy of the next one. It runs in
    // the opposite order: boosters, power-ups of events, movie bonus, moves of events, bought
    // moves, the view of the goals, play.
    step([this, powerUp] { mPG.PreStageBoosters->PreBoosterRoutine({&mPG, powerUp}); })();
}

bool StageFlow::StartTutorial() {
    if (mPG.Tutorials->mSequenceTutorialRequests.IsEmpty()) return false;
    Lock(Tutorial);
    ChangeState(STATE::SEQUENCE_TUTORIAL);
    return true;
}

// Places the special pieces for which there was no room before.
void StageFlow::StatePowerUp() {
    // Starts the routine once; later steps wait until goOn releases the lock that StateNormal has
    // set.
    if (!IsChangeStateTrg) return;
    const auto goOn = [this] {
        Unlock(InputLockFlg::PowerUpBonus);
        ChangeState(STATE::NORMAL);
    };
    mPG.Gifts->EventPowerUpBonusRoutine({&mPG, goOn});
}

void StageFlow::StateNormal() {
    const float deltatime = GetStageContext().PuzzleDeltaTime;
    const bool isSettled = IsBoardSettled();
    if (isSettled && !mPG.Placement->mBoardDirty && StartTutorial()) return;
    // Skips the check only if the board is settled but marked dirty. While pieces still move,
    // CheckWin is called with false, and on a settled, clean board with true.
    if (!(isSettled && mPG.Placement->mBoardDirty) && mPG.End->CheckWin(isSettled)) return;
    if (!isSettled || mPG.Placement->mBoardDirty) return mPG.Gravity->UpdateGravityEffect(deltatime, false);
    mPG.PuzzleAdapter->Update(deltatime);
    const bool isTurnOver =
        !mPG.Turns->IsTurnProcessStart() && !mPG.Turns->IsRunning() && !mPG.PuzzleAdapter->IsAttacking();
    // A boomerang of the assist or a requested skill may still change the board, so neither a new
    // phase nor a defeat is decided before they are done.
    if (isTurnOver && !mPG.Assist->IsActivateHollebyBoomerang(true) && !mPG.Skills->IsRequestRirePowerSkill()) {
        // Comes before CheckLose, so a phase completed with the last move leads on instead of
        // losing the stage.
        if (mPG.Phases->IsNextDue()) {
            Lock(InputLockFlg::ChangePhase);
            return ChangeState(STATE::CHANGE_PHASE_WAIT);
        }
        // A rush that is still ahead postpones the defeat.
        if (!mPG.Rush->IsAhead() && mPG.End->CheckLose()) return;
    }
    // Pieces that are just changing may make a move possible, so the check waits for them.
    const auto isBusy = [](const PuzzleObject* piece) { return !piece->IsStay(); };
    if (isTurnOver && mPG.Placement->mNeedCheckShuffle && !mPG.Gadgets->IsGimmickPerforming(false) &&
        !mPG.Cells->mPObjList.Find(isBusy)) {
        // Cleared only when the check really takes place. If a piece or gimmick is busy, the flag
        // stays set and a later step tries again.
        mPG.Placement->mNeedCheckShuffle = false;
        mPG.Appeals->Restart();
        if (mPG.Moves->CheckShuffle(false, true)) {
            Lock(Shuffle);
            return ChangeState(STATE::SHUFFLE);
        }
    }
    if (isTurnOver && mPG.Gifts->IsPowerUpDue()) {
        Lock(InputLockFlg::PowerUpBonus);
        return ChangeState(STATE::POWERUP_BONUS);
    }
    if (mPG.Tutorials->OfferTutorial()) return;
    LoseStreakAssist::FollowGoals(mPG);
    mPG.Turns->TurnProcess();
    mPG.Appeals->UpdateAppeal(deltatime);
    // The turn has gone first, so nothing starts while it is running. A skill goes before the
    // rush, which is only tried if no skill has started.
    if (!mPG.Turns->IsRunning() && !mPG.Skills->TryToStart()) mPG.Rush->TryToStart();
    mPG.Gravity->UpdateGravityEffect(deltatime, false);
}

void StageFlow::StateShuffle() {
    // Shuffle is started once, in the first step; after that, this state waits for the callback.
    if (!IsChangeStateTrg) return;
    const auto finished = [this](bool hasMove) {
        Unlock(Shuffle);
        mShuffleLose = !hasMove;
        // Counts successful shuffles that the player didn't trigger with a booster. After a
        // booster, exchange returns true and adds 0, and the next automatic shuffle adds 1. If no
        // move was found, the exchange isn't reached and the booster's flag stays as it is.
        GetPuzzleLog().shuffle_cnt += hasMove && !std::exchange(mPG.InStageBoosters->mUseBoosterShuffle, false);
        if (!hasMove) mPG.End->OnShuffleFailed();
        else if (!mPG.Skills->StartAfterShuffle()) ChangeState(STATE::NORMAL);
    };
    mPG.Moves->Shuffle(false, {&mPG, finished}, false);
}
