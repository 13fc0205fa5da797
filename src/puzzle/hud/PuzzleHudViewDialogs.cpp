// The dialogs of a stage. Each calls its callback even if it can't be shown, so that the stage continues.
#include "assets/AddressableKeyEnum.h"
#include "assets/SoundManager.h"
#include "core/define/OtherFlag.h"
#include "design/puzzle/PuzzleStage.h"
#include "design/puzzle/PuzzleStageData.h"
#include "events/ABTests.h"
#include "popups/puzzle/ContinuePopup.h"
#include "popups/puzzle/GiveupPopup.h"
#include "popups/puzzle/PausePopup.h"
#include "popups/puzzle/PuzzleLosePopup.h"
#include "popups/puzzle/PuzzleWinPopup.h"
#include "popups/puzzle/ResumePopup.h"
#include "popups/puzzle/RetryPopup.h"
#include "popups/puzzle/StagePlayPopup.h"
#include "puzzle/board/BoardInput.h"
#include "puzzle/board/BoardTick.h"
#include "puzzle/boosters/Boosters.h"
#include "puzzle/boosters/ComboRush.h"
#include "puzzle/gimmicks/Gimmicks.h"
#include "puzzle/hud/BoosterBar.h"
#include "puzzle/hud/PuzzleHudView.h"
#include "puzzle/hud/StageSign.h"
#include "puzzle/stage/ClearBonus.h"
#include "puzzle/stage/PuzzleAdapterBase.h"
#include "puzzle/stage/StageEnd.h"
#include "puzzle/stage/StageFlow.h"
#include "puzzle/stage/StageGoals.h"
#include "puzzle/stage/StageLessons.h"
#include "puzzle/stage/StageMusic.h"
#include "save/UserData.h"
#include "save/player/Player.h"
#include "session/StageContext.h"
#include "ui/dialogs/PopupManager.h"

using CloseType = PopupManager::CloseType;

// The battle music starts with the dialog, not with the stage, and only on the first try. The
// booster icons and the speed lock are brought up to date when the player starts, before play is
// called.
void PuzzleHudView::OpenStagePlayPopup(bool isRetry, const Callback<>& play, const Callback<>& cancel) {
    const Shared<PuzzleStageData> stage = GetStageContext().mPuzzleStageParData;
    if (!isRetry && stage && stage->mQuestKind == PuzzleStageData::eQuestKind::MONSTER_BATTLE) StageMusic::PlayBattle();
    const auto begin = [this, play] {
        if (Boosters) Boosters->UpdateDisplayBoosterIcons(false);
        SetGameSpeedLock();
        play();
    };
    StagePlayPopup::Open(isRetry, {this, begin}, cancel);
}

void PuzzleHudView::OpenWinDialog(const Shared<WinParamter>& win, const Callback<>& next, const Callback<>& home) {
    const Shared<PuzzleStage> stage = GetStageContext().mPuzzleStage;
    // Without a stage, the type is looked up for 0.
    const int32_t buttons = ABTestManager::GetPuzzleResultButtonType(stage ? stage->winscreentype : 0);
    PuzzleWinPopup::Show(win, next, home, mPG->Bonus->mLastPuzzleSkip,
                         static_cast<PuzzleWinPopup::ButtonType>(buttons));
}

// Decides whether the player may go on after running out of moves or failing in another way. If
// not, RetryPopup is shown, and it can only lead to giveUp; goOn isn't called then.
void PuzzleHudView::OpenContinueDialog(int32_t popupType, int32_t continued, const Callback<Gains>& goOn,
                                       const Callback<>& giveUp) {
    const auto& flags = Data::UserData::Instance()->mPlayer->OtherFlag;
    // The items that come with additional moves need pieces that they can change. Quests against a monster are an
    // exception, since continuing removes the monster's pieces.
    const bool isHopeless = popupType == static_cast<int32_t>(ContinuePopup::PopupType::OUT_OF_MOVES) &&
                            !mPG->PuzzleAdapter->IsMonsterQuest() &&
                            mPG->InStageBoosters->GetCanBoosterChangeFormPOs().IsEmpty();
    // Continuing is offered only once the flag is set, outside of beginner event stages, and if
    // the board isn't hopeless. Out of moves with no piece that a booster could change leads to
    // RetryPopup in an ordinary quest, but to the offer in a monster quest.
    if (!flags.IsOn(Define::OtherFlag::Id::EncountScorvane) || GetStageContext().IsBeginnerEventStage() || isHopeless)
        return RetryPopup::Show(giveUp);
    SoundManager::Instance()->Play(AddressableKeyEnum::RC_SE_007, {.Port = Define::Common::Port::SE4});
    StartTask(this, OfferContinue(popupType, continued, goOn, giveUp));
}

// The callbacks are taken by value, because the coroutine goes on after OpenContinueDialog has
// returned and its reference parameters may be gone.
Task<> PuzzleHudView::OfferContinue(int32_t popupType, int32_t continued, Callback<Gains> goOn, Callback<> giveUp) {
    const Gains gains = co_await ContinuePopup::Show(static_cast<ContinuePopup::PopupType>(popupType), continued, mPG);
    // Only an absent result means that the player gave up. The updates below run in both cases.
    if (gains.IsAbsent()) giveUp();
    else goOn(gains); // comes first, since the moves are paid for
    // The player may have bought boosters or a higher game speed.
    if (Boosters) Boosters->UpdateDisplayBoosterIcons(false);
    SetGameSpeedLock();
}

// In a repel stage, home is called right away and the player gets no choice to retry.
void PuzzleHudView::OpenLoseDialog(const Callback<>& retry, const Callback<>& home) {
    // RepelBattleView shows the loss.
    if (GetStageContext().mStageType == Define::Stage::StageType::Repel) return home();
    PuzzleLosePopup::Show(retry, home);
}

void PuzzleHudView::OnPause(bool paused) {
    if (paused && mPG) OpenResumePopup(); // waits until the player is back
}

// Doesn't open if there is another dialog, which it would replace. The player may just be paying there.
void PuzzleHudView::OpenResumePopup() {
    const Ref<PopupManager> dialogs = PopupManager::Instance();
    if (mPopupShowing || dialogs->GetActivePopupCount() > 0 || dialogs->IsBusy() || !mPG->Flow->IsPuzzlePlaying() ||
        mPG->End->IsPause)
        return;
    // StageEnd is told before the dialog opens and again when it is closed. The two calls belong
    // together.
    mPG->End->OnResumePopup(true);
    ResumePopup::Show({this, [this] { mPG->End->OnResumePopup(false); }});
}

// True only while the board is at rest and the stage undecided: nothing moves, no gimmick
// performs, no win or loss is due and no rush runs. Pausing therefore can't cut into a move whose
// result is still open.
bool PuzzleHudView::IsClickPause() const {
    const BoardTick& tick = *mPG->Tick;
    return mPG->Flow->IsPuzzlePlaying() && !mPG->End->IsPause && tick.mIsAllStayState && tick.mIsAllStop &&
           !tick.mIsAllStopTrg && !mPG->Gadgets->IsGimmickPerforming(false) && !mPG->Goals->CheckWin() &&
           !mPG->Goals->CheckLose() && !mPG->Combos->IsRireRireRush() && GetStageContext().mStage;
}

// Called by the button and, through OnUpdate, by the back key. A call at the wrong moment is
// dropped, not kept for later. The checks for other dialogs keep the back key from opening this
// one on top of them.
void PuzzleHudView::OnClickPause() {
    const Ref<PopupManager> dialogs = PopupManager::Instance();
    if (mPopupShowing || !IsClickPause() || dialogs->GetActivePopupCount() > 0 || dialogs->IsBusy() ||
        mPG->Lessons->IsRunning() || !mPG->Input->HasInput(nullptr, false, false))
        return;
    mPG->End->OnPause(true);
    // Ends the pause begun above. Both dialogs get it, so backing out of the confirmation resumes
    // the stage just as closing the pause dialog does.
    const Callback<> goOn = {this, [this] { mPG->End->OnPause(false); }};
    // Retrying and returning to the map differ only in the StageEnd method that is called in the
    // end, so it is passed as a member pointer. The stage is left only after the player confirms
    // in GiveupPopup.
    const auto confirm = [this, goOn](void (StageEnd::*leave)()) {
        GiveupPopup::Show(mPG, {this, [this, leave] { ((*mPG->End).*leave)(); }}, goOn);
    };
    // The handlers copy confirm, since this method has already returned when a button is tapped.
    PausePopup::Show(mPG, StageSign::NumberOfStage(), {this, [confirm] { confirm(&StageEnd::OnClickPauseRetry); }},
                     {this, [confirm] { confirm(&StageEnd::OnClickPauseMap); }}, goOn);
}
