/*
 * Leads a stage from its last move to whatever follows. CheckWin(), CheckLose() and
 * OnShuffleFailed() detect the end and change the state of StageFlow; Update() then acts on that
 * state, often by starting a coroutine on entry that ends with the next change of state.
 * mClinchedWin marks a win that is certain, and mResult an outcome that is settled, so that a
 * stage can be left or can fail midway: OnQuit() and Abort() look at them to finish what is open.
 * GOTO_HOME ends in Leave(), which hands the result to mFinishCB.
 */
#include "puzzle/stage/StageEnd.h"

#include "analytics/ActionLogManager.h"
#include "analytics/PuzzleLogs.h"
#include "app/InterstitialAdvert.h"
#include "app/states/GameStateManager.h"
#include "assets/AddressableKeyEnum.h"
#include "assets/SoundManager.h"
#include "core/Attempt.h"
#include "core/hooks/StageHooks.h"
#include "design/DesignTables.h"
#include "design/missions/SubQuestData.h"
#include "design/puzzle/PuzzleStageData.h"
#include "design/puzzle/StageDatas.h"
#include "engine/async/Reply.h"
#include "engine/files/Log.h"
#include "engine/frame/Time.h"
#include "engine/objects/Scene.h"
#include "popups/puzzle/ContinuePopup.h"
#include "puzzle/PuzzleLog.h"
#include "puzzle/PuzzleUtil.h"
#include "puzzle/board/BoardPlacement.h"
#include "puzzle/board/BoardTick.h"
#include "puzzle/board/Matching.h"
#include "puzzle/boosters/CatPowerSkills.h"
#include "puzzle/boosters/ComboRush.h"
#include "puzzle/boosters/PreBoosters.h"
#include "puzzle/boosters/RushMode.h"
#include "puzzle/define/Tables.h"
#include "puzzle/effects/BoardCamera.h"
#include "puzzle/gimmicks/BoardActors.h"
#include "puzzle/gimmicks/Gimmicks.h"
#include "puzzle/gimmicks/Walkers.h"
#include "puzzle/monsters/DebuffPieces.h"
#include "puzzle/monsters/PuzzleMonsterQuestAdapter.h"
#include "puzzle/results/StageRewards.h"
#include "puzzle/stage/ClearBonus.h"
#include "puzzle/stage/PuzzleAdapterBase.h"
#include "puzzle/stage/ReversalChance.h"
#include "puzzle/stage/StageClock.h"
#include "puzzle/stage/StageDownloads.h"
#include "puzzle/stage/StageFlow.h"
#include "puzzle/stage/StageGoals.h"
#include "puzzle/stage/StageHud.h"
#include "puzzle/stage/StageLoss.h"
#include "puzzle/stage/StageScore.h"
#include "puzzle/stage/StageStart.h"
#include "puzzle/stage/StageStory.h"
#include "puzzle/stage/StageTurns.h"
#include "puzzle/stage/WinProcess.h"
#include "save/UserData.h"
#include "save/player/Player.h"
#include "session/ServiceState.h"
#include "session/StageContext.h"
#include "ui/dialogs/MaintenancePopup.h"
#include "ui/dialogs/PopupManager.h"

#include <chrono>

using STATE = StageFlow::STATE;
using PopupType = ContinuePopup::PopupType;

void StageEnd::Reset() {
    mResult = RESULT::NONE;
    mContinueNum = 0;
    m_MovesToCome = 0;
    m_IsPlayWinEffect = m_IsEndWinEffect = m_IsLeft = false;
    mPG.Flow->mClinchedWin = false; // otherwise this stage could be booked as won instead of the last one
    mPG.Bonus->Reset();
    mPG.Wins->Reset();
}

// If the board is still moving, nothing new may start on it.
bool StageEnd::CheckWin(bool isSettled) {
    if (!IsWatched() || !mPG.Goals->CheckWin()) return false;
    if (!isSettled) {
        mPG.Flow->Lock(StageFlow::Result);
        mPG.Skills->ClearRequests();
    }
    // From here on the win is certain, even if the player leaves: OnQuit() and Abort() book it by
    // this flag.
    mPG.Flow->mClinchedWin = true;
    mPG.Wins->mRemineMoveClinchedWin = mPG.Score->moveNum;
    mPG.Score->mGetJewelBaseNum = StageRewards::JewelsOfStage();
    mPG.Rush->EndTurn();
    mPG.Turns->mTurnProcessState = StageTurns::TURNPROCESS_STATE::WAIT; // the last move has no turn
    mPG.Hud->HideComboGauge(true);
    // A monster quest waits until the attack on the monster is finished, and a battle on the
    // island until dialogs are closed; other stages go on to WIN at once.
    mPG.Flow->ChangeState(mPG.PuzzleAdapter->IsMonsterQuest() ? STATE::WIN_MONSTER_QUEST_WAIT
                          : mPG.PuzzleAdapter->IsRepel()      ? STATE::WIN_CHECK_PAUSE
                                                              : STATE::WIN);
    return true;
}

bool StageEnd::CheckLose() {
    if (!IsWatched() || !mPG.Goals->CheckLose()) return false;
    Lose(static_cast<int32_t>(PopupType::MOVES_LIMIT), mPG.Flow->mShuffleLose ? RESULT::SHUFFLELOSE : RESULT::LOSE);
    return true;
}

void StageEnd::OnShuffleFailed() {
    if (!IsWatched()) return mPG.Flow->ChangeState(STATE::NORMAL);
    Lose(static_cast<int32_t>(PopupType::OUT_OF_MOVES), RESULT::SHUFFLELOSE);
}

// There is no offer to continue for battles on the island, since more moves wouldn't help.
void StageEnd::Lose(int32_t popupType, RESULT result) {
    mPG.Flow->Lock(StageFlow::Result);
    LoseType = popupType;
    mResult = result;
    // Booked before any offer, so that quitting during the dialogs leaves a loss. Continue() takes
    // it back if the player buys moves.
    mPG.Losses->Book(result);
    if (mPG.PuzzleAdapter->IsRepel()) return mPG.Flow->ChangeState(STATE::LOSE_CHECK_PAUSE);
    // Judged now, since Update() asks after the pause whether there is a chance, and chooses the
    // next state by it.
    mPG.Luck->Judge();
    mPG.Flow->ChangeState(STATE::CONTINUE_CHECK_PAUSE);
}

void StageEnd::BookWin() {
    if (!mPG.Flow->mClinchedWin) return;
    mResult = RESULT::WIN;
    mPG.Wins->Process();
}

void StageEnd::LeaveStage() {
    for (const Ref<PuzzleGame>& stage : Scenes::FindAll<PuzzleGame>())
        Attempt("A stage that is left", [&] { stage->End->OnQuit(); });
}

void StageEnd::OnQuit() {
    if (!IsWatched()) return;
    // mResult is still NONE while a stage loads, so the lock tells loading from playing.
    const bool isPlaying = mResult == RESULT::NONE && !(mPG.Flow->inputLockFlg & StageFlow::StageLoad);
    if (isPlaying && !mPG.Flow->mClinchedWin) CheckWin(false); // a rush goes on after the last goal is reached
    if (mPG.Flow->mClinchedWin && !mPG.Wins->IsOnceWinProcess) FinishBonus();
    BookWin();
    mPG.Score->SetProgressCrushPiece(false);
    Data::UserData::Instance()->SaveMissionData(); // a play counts even if nothing was crushed
}

// Plays the bonus after a win to its end at once. The player gets all its jewels and points now, since the stage won't
// give them again.
void StageEnd::FinishBonus() {
    using Clock = std::chrono::steady_clock;
    // Measured in real time, since the loop runs within a single call. The limit keeps a bonus
    // that doesn't get back to the player's turn from hanging the game.
    constexpr std::chrono::seconds Longest(1); // it usually takes some milliseconds
    m_IsLeft = true;
    if (mPG.PuzzleAdapter->IsRepel()) return; // there is no bonus
    // Win() then neither starts the music nor waits for the effect.
    m_IsPlayWinEffect = m_IsEndWinEffect = true;
    if (!mPG.Flow->mClearBonusDoing) mPG.Flow->ChangeState(STATE::WIN);
    mPG.Bonus->Skip();
    const auto latest = Clock::now() + Longest;
    while (!mPG.Flow->IsPlayersTurn() && Clock::now() < latest)
        Attempt("The bonus of a stage that is left", [this] { mPG.Flow->Update(); });
    mPG.Bonus->StopSkipping();
}

void StageEnd::Abort() {
    if (mPG.Flow->mState == STATE::RELOADSTAGE || mPG.Flow->mState == STATE::GOTO_HOME) return; // leads home already
    // Sets mResult to WIN if the win was clinched, so that the stage goes home as won instead of
    // being refused.
    BookWin();
    if (mResult == RESULT::NONE) mPG.Start->Refuse();
    else GoHome();
    mPG.Bonus->StopSkipping(); // otherwise the next stage would be skipped, too
}

// Must be called from a catch block, as Try() and StageClock do: both the rethrow and
// current_exception() need an exception that is being handled.
void StageEnd::OnError() {
    if (!IsWatched()) throw;
    Log::Error("The stage can't go on: " + DescribeError(std::current_exception()));
    if (mPG.Flow->mState != STATE::CONTINUE) Abort(); // bought moves come in any case
}

// Keeps a failed coroutine from leaving the stage in a state that nothing ends. If the stage isn't
// watched, OnError() throws the exception on.
Task<> StageEnd::Try(Task<> part) {
    try {
        co_await part;
    } catch (const std::exception&) {
        OnError();
    }
}

void StageEnd::Update() {
    if (m_IsLeft && mPG.Flow->IsPlayersTurn()) return; // neither shows the result nor leads home
    // Has to be true in the first update of a state only; the coroutines below would otherwise
    // start again on every update.
    const bool isEntered = mPG.Flow->IsChangeStateTrg;
    switch (mPG.Flow->mState) {
        case STATE::WIN_MONSTER_QUEST_WAIT: return DriveMonsterAway();
        case STATE::WIN: return Win();
        case STATE::RESULT:
            if (isEntered) StartTask(&mPG, Try(ShowResult()));
            return;
        case STATE::CONTINUE_CHECK_PAUSE: // the player can look at the board before a dialog opens
            if (!isEntered && !IsPause && PopupManager::Instance()->GetActivePopupCount() == 0)
                mPG.Flow->ChangeState(mPG.Luck->IsOnOffer() ? STATE::REVERSAL_CHANCE : STATE::CONTINUE_CONFIRM);
            return;
        case STATE::WIN_CHECK_PAUSE: // a battle may end while a dialog is open
            if (isEntered || IsPause || PopupManager::Instance()->GetActivePopupCount() > 0) return;
            return mPG.Flow->ChangeState(STATE::WIN);
        case STATE::LOSE_CHECK_PAUSE:
            if (isEntered || IsPause || PopupManager::Instance()->GetActivePopupCount() > 0) return;
            return GoHome();
        case STATE::REVERSAL_CHANCE:
            if (isEntered) mPG.Luck->Play({&mPG, [this] { mPG.Flow->ChangeState(STATE::CONTINUE_CONFIRM); }});
            return;
        case STATE::CONTINUE_CONFIRM:
            if (isEntered) StartTask(&mPG, Try(OfferContinue()));
            return;
        case STATE::RETRY:
            if (isEntered) TryAgain();
            return;
        case STATE::GOTO_HOME:
            if (isEntered) StartTask(&mPG, Leave());
            return;
        // CONTINUE needs nothing here, since OfferContinue() is still running and leads on to
        // NORMAL itself.
        default: return;
    }
}

// Won

bool StageEnd::IsStill() const {
    // The clock counts, too: a delayed action or a waiting coroutine could still change the board.
    return mPG.Flow->IsBoardSettled() && !mPG.Placement->mBoardDirty && !mPG.Combos->IsComplimentRequested() &&
           !mPG.Gadgets->IsGimmickPerforming(true) && mPG.Clock->IsIdle();
}

void StageEnd::DriveMonsterAway() {
    PuzzleMonsterQuestAdapter* quest = PuzzleMonsterQuestAdapter::Of(mPG);
    // Asks again on each update until the attack is finished, but not during a pause. Without a
    // quest adapter, the state passes at once.
    if (!IsPause && (!quest || quest->FinishAttackToMonster())) mPG.Flow->ChangeState(STATE::WIN);
}

void StageEnd::PlayWinMusic() const {
    SoundManager& sounds = *SoundManager::Instance();
    if (mPG.PuzzleAdapter->IsRepel()) { // plays over the music of the battle
        sounds.Play(AddressableKeyEnum::RC_SE_213, {.Port = Define::Common::Port::SE1, .Priority = 90});
        return;
    }
    sounds.PlayBGM(
        mPG.PuzzleAdapter->IsMonsterQuest() ? AddressableKeyEnum::RC_BGM_035 : AddressableKeyEnum::RC_BGM_015, 90,
        0.5f);
}

void StageEnd::Win() {
    // Runs on each update in WIN and gets further as its conditions are met: tidy up on entry,
    // wait for the counters, start the effect once, wait for its end and a still board, then move
    // on.
    if (mPG.Flow->IsChangeStateTrg) {
        mPG.Walks->ClearActionSnoutle();
        mPG.Actors->ClearActionTank();
    }
    if (mPG.PuzzleAdapter->IsMonsterQuest()) mPG.Debuffs->ClearAtWin();
    // Wait until the player has seen that the goals are reached.
    if (mPG.Score->IsCounting() || mPG.Hud->IsEndClearConditionAnimation()) return;
    if (!std::exchange(m_IsPlayWinEffect, true)) {
        PlayWinMusic();
        mPG.Hud->PlayWinEffect({&mPG, [this] { m_IsEndWinEffect = true; }});
    }
    if (!m_IsEndWinEffect || !IsStill()) return;
    StageContext& stage = GetStageContext();
    using Evaluation = StageContext::eEvaluationPuzzleType;
    // Difficulty 1 gives HARDCLEAR. 0, which also stands for missing data, gives CLEAR but doesn't
    // replace a HARDCLEAR; other values change nothing.
    const auto difficulty = stage.mPuzzleStageParData ? static_cast<int32_t>(stage.mPuzzleStageParData->Difficulty) : 0;
    if (difficulty == 1) stage.EvaluatiaonPuzzleType = Evaluation::HARDCLEAR;
    else if (difficulty == 0 && stage.EvaluatiaonPuzzleType != Evaluation::HARDCLEAR)
        stage.EvaluatiaonPuzzleType = Evaluation::CLEAR;
    if (mPG.PuzzleAdapter->IsRepel()) { // the island shows the result
        // ShowResult() isn't reached in this case, so the win is booked here.
        mResult = RESULT::WIN;
        mPG.Wins->Process();
        return GoHome();
    }
    // The next monster needs a warning again.
    using Define::Stage::StageType;
    const StageType type = stage.mStageType;
    if (mPG.PuzzleAdapter->IsMonsterQuest() &&
        (type == StageType::Normal || type == StageType::EndContents || type == StageType::Emergency))
        Data::UserData::Instance()->mPlayer->IsShowWarning = true;
    mPG.Flow->ChangeState(STATE::WIN_START);
}

Task<> StageEnd::ShowResult() {
    const bool isMonsterQuest = mPG.PuzzleAdapter->IsMonsterQuest(); // its music continues until the next stage
    if (!isMonsterQuest) SoundManager::Instance()->StopBGM(0.5f);
    mPG.Camera->EndCamera_Immediate();
    mPG.Hud->MoveNumDisplay(false);
    mResult = RESULT::WIN;
    // The win is booked before the story and the dialog, so that it doesn't depend on how they
    // end.
    mPG.Wins->Process();
    if (StageStory::IsDueAfterWin()) mPG.Hud->MakeRoomForStory();
    // The jingle sounds only if PlayAfterWin() returns false, and not over the music of a monster
    // quest.
    if (!co_await StageStory::PlayAfterWin() && !isMonsterQuest)
        SoundManager::Instance()->Play(AddressableKeyEnum::RC_SE_006,
                                       {.Port = Define::Common::Port::SE1, .Priority = 1000});
    mPG.Hud->PauseGameSpeed();
    const Reply<bool> goesOn;
    mPG.Hud->OpenWinDialog(mPG.Wins->Result(), goesOn.Tells(true), goesOn.Tells(false));
    using StageDownloads::Answer;
    const bool isNext = co_await goesOn.Get();
    // The jingle ends when the player leaves the dialog.
    SoundManager::Instance()->Stop(Define::Common::Port::SE1, 0.5f);
    if (isMonsterQuest && isNext) SoundManager::Instance()->StopBGM(0.5f);
    HideDisplays();
    // Downloads are only checked if another stage is to follow. StartOver matches neither line
    // below, since Check() has then already set the next state of the game.
    const Answer next = isNext ? co_await StageDownloads::Check() : Answer::GoHome;
    const bool isTestPlay = StageHooks::IsTestPlay();
    // A test play repeats its stage instead of moving on to the next one.
    if (next == Answer::GoOn) mPG.Start->Begin(isTestPlay ? StageStart::Way::Retry : StageStart::Way::Next);
    if (next == Answer::GoHome) mPG.Flow->ChangeState(STATE::GOTO_HOME);
}

// Lost

Task<> StageEnd::OfferContinue() {
    mPG.Combos->ResetCombo(false, false, false);
    mPG.Hud->HideComboGauge(true);
    mPG.Hud->PauseGameSpeed();
    struct Answer {
        bool IsBought = false;
        StageHud::Gains Gains;
    };
    const Reply<Answer> answer;
    // A purchase answers with true and the gains; the other way out of the dialog answers with an
    // empty Answer, whose IsBought is false.
    const auto buy = [told = Callback<const Answer&>(answer)](const StageHud::Gains& gains) { told({true, gains}); };
    mPG.Hud->OpenContinueDialog(LoseType, mContinueNum, {Process, buy}, answer.Tells({}));
    const Answer given = co_await answer.Get();
    if (!given.IsBought) {
        mPG.Flow->ChangeState(STATE::RETRY);
        co_return;
    }
    // Counted up first, so the first continue asks for the moves of number 1. ReversalChance reads
    // the count as well: a continued stage gets no such chance.
    m_MovesToCome = PuzzleUtil::GetContinuePlusNum(++mContinueNum);
    for (const auto& gain : given.Gains)
        if (gain) mPG.PreStageBoosters->mImmediatelyItems.Add({static_cast<Define::Item::Id>(gain->itemid), gain->num});
    // OnError() doesn't abort in this state. With mResult back at NONE, OnQuit() treats the stage
    // as being played again.
    mPG.Flow->ChangeState(STATE::CONTINUE);
    mResult = RESULT::NONE;
    try {
        co_await Continue();
    } catch (const std::exception&) { // the player has paid for the moves, and gets them anyway
        Log::Error("More moves: " + DescribeError(std::current_exception()));
    }
    mPG.Flow->ChangeState(STATE::NORMAL);
    mPG.Flow->Unlock(StageFlow::Result);
    mPG.Flow->mShuffleLose = false;
    mPG.Placement->mNeedCheckShuffle = true;
    // Adds nothing if the effect in Continue() has already brought the moves; after an exception,
    // they come here.
    GainMoves();
    Data::UserData::Instance()->SaveAll();
}

void StageEnd::GainMoves() {
    const int32_t moves = std::exchange(m_MovesToCome, 0);
    // The exchange makes the moves arrive once, although two callers ask for them: with 5 to come,
    // the first call adds 5 and the second finds 0.
    if (moves == 0) return;
    mPG.Score->RecoveryMoveNum(moves);
    mPG.Score->AddMoveNum(moves);
}

Task<> StageEnd::Continue() {
    // The items start along with the moves, but the monster quest goes on only after the moves
    // have come. In other stages isFree is answered at once, or the last wait would never end.
    const Reply<bool> hasMoves, hasItems, isFree;
    mPG.Losses->TakeBack();
    mPG.PreStageBoosters->ImmediatelyItemRoutine(1, hasItems.Tells(true));
    mPG.Hud->ResumeGameSpeed();
    GetPuzzleLog().continue_cnt = mContinueNum;
    SoundManager::Instance()->Play(AddressableKeyEnum::RC_SE_158);
    mPG.Hud->GetMoveNumEffect(m_MovesToCome, {&mPG, [this] { GainMoves(); }}, hasMoves.Tells(true));
    co_await hasMoves.Get();
    if (PuzzleMonsterQuestAdapter* quest = PuzzleMonsterQuestAdapter::Of(mPG)) quest->Continue(isFree.Tells(true));
    else isFree.Tells(true)();
    co_await hasItems.Get();
    co_await isFree.Get();
}

// Leaving

// Starts the stage again. Monsters of the island can only be challenged there. During server maintenance, no stage can
// start.
void StageEnd::TryAgain() {
    mPG.Score->SetProgressCrushPiece(true);
    if (GetStageContext().mStageType == Define::Stage::StageType::Boss) return GoHome();
    // Offline play isn't stopped by a maintenance request.
    if (!GetService().RequestMaintenancePopup || GetService().OfflineMode)
        return mPG.Start->Begin(StageStart::Way::Retry);
    StartProcessTask(MaintenancePopup::LeadToTitle());
}

void StageEnd::HideDisplays() {
    mPG.Hud->MoveNumDisplay(false);
    mPG.Hud->ShowButtons(false);
}

void StageEnd::GoHome() {
    // Only requests the way out: Leave() starts in the Update() that finds this state newly
    // entered.
    mPG.Flow->ChangeState(STATE::GOTO_HOME);
    HideDisplays();
}

namespace {

void LogReturn() {
    const StageContext& stage = GetStageContext();
    using enum Define::Stage::StageType;
    if (!stage.mStage || stage.mStageType == Event || stage.mStageType == None) return;
    const Shared<SubQuestData> quests = GetTables().SubQuestMasterData;
    // Battles use their own data id, side stages look theirs up in the table, and the rest get -1,
    // as does a side stage without the table.
    const int32_t quest = stage.mStageType == Repel ? stage.RepelDataId
                          : stage.mStageType == Sub && quests
                              ? quests->GetActionLogQuestIdFromStageId(stage.mStage->stageid)
                              : -1;
    ActionLog::Send_return_island({.play_id = ActionLogManager::Instance()->playid,
                                   .stage_id = std::to_string(stage.mStage->stageid),
                                   .quest_id = quest,
                                   .stage_type = static_cast<int32_t>(stage.mStageType)});
}

} // namespace

Task<> StageEnd::PrepareToLeave() {
    mPG.Score->SetProgressCrushPiece(false);
    // Saved before the screen is covered and the advert plays, so that progress doesn't depend on
    // either.
    Data::UserData::Instance()->SaveAll();
    mPG.Hud->ResetGameSpeed();
    mPG.Hud->SetUpdateEnable(false);
    co_await StageStart::Cover(TipsDisplay::InHome);
    PlayInterstitial();
    LogReturn();
}

Task<> StageEnd::Leave() {
    // An error in here doesn't start another way home, as Abort() returns at once in GOTO_HOME.
    co_await Try(PrepareToLeave()); // whatever fails, the stage is left
    StageContext& stage = GetStageContext();
    const auto type = stage.mStageType;
    stage.Leave();
    stage.mStageType = type; // the home screen uses it to return to the event or quest
    stage.IsMasterQuestStage = stage.PuzzleEmergencyValidStage = false;
    stage.OverrideStageId = stage.RepelDataId = 0;
    stage.IsStrayRepel = false;
    stage.PuzzleCampaignValidStage = false;
    stage.PuzzleCampaignZozorefullTime = stage.PuzzleCampaignMaterialUpRatio = stage.PuzzleCampaignGemUpRatio = -1;
    // The callback is taken out of the member before the call, so it can't run twice, and it stays
    // alive even if the call replaces the member.
    std::exchange(mFinishCB, {})(mResult);
}

// Pausing the game also stops the clock of the stage.
void StageEnd::OnPause(bool isPaused) {
    IsPause = isPaused;
    // A scale of 0 stops the time; resuming goes back to the speed in the stage context, not to a
    // fixed one.
    Time::SetScale(isPaused ? 0 : Define::Puzzle::TimeScaleTbl[static_cast<size_t>(GetStageContext().PuzzleTimeScale)]);
}

void StageEnd::OnResumePopup(bool isPaused) { OnPause(isPaused); }

// Returns false if the stage is only a board, which never ends.
bool StageEnd::GiveUp() {
    // Comes before the check, since time would otherwise stand still after the pause even on a
    // mere board.
    OnPause(false);
    if (!IsWatched()) return false;
    mResult = RESULT::GIVEUP;
    mPG.Losses->Book(mResult);
    mPG.Losses->DropPrize();
    return true;
}
void StageEnd::OnClickPauseRetry() {
    if (GiveUp()) mPG.Flow->ChangeState(STATE::RETRY);
}
void StageEnd::OnClickPauseMap() {
    if (GiveUp()) GoHome();
}
