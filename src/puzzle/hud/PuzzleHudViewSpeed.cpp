// The game speed, which subscribers can choose.
#include "analytics/PuzzleLogs.h"
#include "assets/AddressableKeyEnum.h"
#include "assets/LocalizeManager.h"
#include "assets/SoundManager.h"
#include "core/RaisedFlag.h"
#include "core/define/ActionLog.h"
#include "core/hooks/ShopHooks.h"
#include "design/puzzle/StageDatas.h"
#include "engine/async/Reply.h"
#include "engine/frame/Time.h"
#include "engine/text/Format.h"
#include "puzzle/board/BoardTick.h"
#include "puzzle/boosters/ComboRush.h"
#include "puzzle/define/Tables.h"
#include "puzzle/gimmicks/Gimmicks.h"
#include "puzzle/hud/BoosterBar.h"
#include "puzzle/hud/PuzzleHudView.h"
#include "puzzle/stage/StageEnd.h"
#include "puzzle/stage/StageFlow.h"
#include "puzzle/stage/StageLessons.h"
#include "save/UserData.h"
#include "save/analytics/ActiionLogSaves.h"
#include "save/shop/Shop.h"
#include "session/StageContext.h"
#include "ui/dialogs/CommonPopup.h"

using Define::Puzzle::TIMESCALE;

namespace {

Data::User::Shop& TheShop() { return *Data::UserData::Instance()->mShop; }

// The stage's stored speed and the engine's time scale have to change together. The enum's value
// is the index into TimeScaleTbl, so the table needs an entry for each speed, in the enum's order.
void Apply(TIMESCALE speed) {
    GetStageContext().PuzzleTimeScale = speed;
    Time::SetScale(Define::Puzzle::TimeScaleTbl[static_cast<size_t>(speed)]);
}

} // namespace

// Chooses and shows a speed without applying it: time keeps its scale until ResumeGameSpeed or an
// accepted click. The exchange turns a repeated call away, which could otherwise overwrite
// mOrgGameSpeed with the player's own speed.
void PuzzleHudView::InitGameSpeed() {
    if (std::exchange(mGameSpeedInitialized, true)) return;
    mOrgGameSpeed = GetStageContext().PuzzleTimeScale;
    mGameSpeed = TheShop().IsVipFunctionValid() ? TheShop().GetVipGameSpeed() : TIMESCALE::TS_1;
    ShowGameSpeed();
    SetGameSpeedLock();
}

void PuzzleHudView::ShowGameSpeed() {
    if (GameSpeedNormal) GameSpeedNormal->SetActive(mGameSpeed == TIMESCALE::TS_1);
    if (GameSpeedFast) GameSpeedFast->SetActive(mGameSpeed != TIMESCALE::TS_1);
}

void PuzzleHudView::SetGameSpeedLock() {
    if (GameSpeedLock) GameSpeedLock->SetActive(!TheShop().IsVipFunctionValid());
}

// Restores the speed that InitGameSpeed found, and does nothing if that hasn't run. Clearing the
// flag lets the next InitGameSpeed read both speeds anew.
void PuzzleHudView::ResetGameSpeed() {
    if (std::exchange(mGameSpeedInitialized, false)) Apply(mOrgGameSpeed);
}

// Leaves mGameSpeed as it is, so that ResumeGameSpeed can return to it. In a Repel stage that call
// does nothing, and TS_1 stays.
void PuzzleHudView::PauseGameSpeed() { Apply(TIMESCALE::TS_1); }

void PuzzleHudView::ResumeGameSpeed() {
    if (GetStageContext().mStageType != Define::Stage::StageType::Repel) Apply(mGameSpeed);
}

void PuzzleHudView::OnClick_GameSpeed() {
    const StageContext& stage = GetStageContext();
    const BoardTick& tick = *mPG->Tick;
    // Returns before the log below as well, so a click that is turned away doesn't use up the one
    // that gets logged.
    if (!stage.mStage || !tick.mIsAllStayState || !tick.mIsAllStop || mPopupShowing || !mPG->Flow->IsPuzzlePlaying() ||
        mPG->Gadgets->IsActionPOPlaying() || mPG->Lessons->IsRunning() || mPG->End->IsPause ||
        PopupManager::Instance()->GetActivePopupCount() > 0 || mPG->Combos->IsRireRireRush())
        return;
    const bool isMember = TheShop().IsVipFunctionValid();
    if (isMember) {
        const bool isFaster = mGameSpeed == TIMESCALE::TS_1;
        // From TS_1 the click leads to TS_1P4, and from another speed back to TS_1.
        mGameSpeed = isFaster ? TIMESCALE::TS_1P4 : TIMESCALE::TS_1;
        SoundManager::Instance()->PlaySE(isFaster ? AddressableKeyEnum::RC_SE_220 : AddressableKeyEnum::RC_SE_014);
        TheShop().SetVipGameSpeed(mGameSpeed);
        Apply(mGameSpeed);
        ShowGameSpeed();
    } else if (!TheShop().IsVipValid()) {
        // If IsVipValid holds while IsVipFunctionValid doesn't, the click changes no speed and
        // opens no dialog, but still counts for the log.
        StartTask(this, OfferGameSpeed());
    }
    if (std::exchange(m_IsSpeedPopTouchLogSent, true)) return;
    ActionLog::Send_speed_pop_touch({.stage_id = Format("{0}", stage.mStage->stageid),
                                     .vip_status = isMember,
                                     .ev_id = Data::UserData::Instance()->mActionLogSaves->mLastEventID,
                                     .ev_type = stage.mEventType,
                                     .stage_type = stage.mStageType});
}

// Opens the dialog that leads to the store.
Task<> PuzzleHudView::OfferGameSpeed() {
    // Lives until the task ends, through both waits; OnClick_GameSpeed ignores clicks while
    // mPopupShowing is set.
    const RaisedFlag showing(mPopupShowing);
    const bool hasStore = ShopHooks::HasJewelStore();
    using Buttons = CommonPopup::ButtonType;
    const Text text = hasStore ? Text("") : LocalizeManager::GetWording("COMMON_GAMESPEED_NOSTORE");
    if (co_await CommonPopup::Ask("GameSpeedPopup", hasStore ? Buttons::OkAndClose : Buttons::CloseOnly, "", text,
                                  PopupManager::CloseType::Close) &&
        hasStore) {
        const Reply<bool> closed;
        ShopHooks::OpenJewelStore(Define::ActionLog::CHARGE_LIST_TYPE::Other, closed.Tells<>(true));
        co_await closed.Get();
        if (Boosters) Boosters->UpdateDisplayBoosterIcons(false);
    }
    // The player may have subscribed in the store, so the lock is decided again. The speed itself
    // waits for a click.
    SetGameSpeedLock();
}
