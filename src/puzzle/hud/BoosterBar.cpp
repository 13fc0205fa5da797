/*
 * Runs the row of boosters that can be used during a stage, from the tap on an icon to the end of
 * its use. SetBoosterIcons has to come first, since it stores the view and the game that the other
 * methods rely on. A permitted tap leads to UseBoosterMode, by way of Buy if the player has none
 * of that booster. UseBoosterMode shows the mask, a floating copy of the icon and the panel for
 * using it, and EndBoosterMode takes them away. In between, mPopupShowing is set on the view,
 * which keeps further taps out.
 */
#include "puzzle/hud/BoosterBar.h"

#include "assets/AddressableKeyEnum.h"
#include "assets/SoundManager.h"
#include "core/RaisedFlag.h"
#include "design/puzzle/PuzzleStage.h"
#include "design/puzzle/StageDatas.h"
#include "engine/objects/Instantiate.h"
#include "engine/tween/TransformTweens.h"
#include "popups/shop/BuyBoosterPopup.h"
#include "puzzle/board/BoardInput.h"
#include "puzzle/boosters/Boosters.h"
#include "puzzle/boosters/ComboRush.h"
#include "puzzle/hud/PuzzleBoardMaskView.h"
#include "puzzle/hud/PuzzleBoosterListItem.h"
#include "puzzle/hud/PuzzleBoosterUsePopup.h"
#include "puzzle/hud/PuzzleHudView.h"
#include "puzzle/stage/StageFlow.h"
#include "puzzle/stage/StageLessons.h"
#include "save/UserData.h"
#include "save/items/Item.h"
#include "session/StageContext.h"
#include "social/UserDataManager.h"

COMPONENT(BoosterBar, FIELD(m_BoosterIcons), FIELD(m_BoosterUseUI), FIELD(m_Floating));

using Port = Define::Common::Port;
using BoosterId = Define::Item::BoosterId;

namespace {

// The order is that of the icons: the first entry goes to m_BoosterIcons[0], and so on.
constexpr BoosterId boostertbl[] = {BoosterId::BoosterPointCrush, BoosterId::BoosterCrossCrush, BoosterId::BoosterSwap};
constexpr int32_t SwapLesson = 14142; // the only beginner stage that lends a booster for use during the stage

bool IsLocked(BoosterId booster) {
    const StageContext& stage = GetStageContext();
    // In a beginner event everything is locked except the swap booster in the lesson's stage.
    // Without stage data, that one is locked too.
    if (stage.IsBeginnerEventStage())
        return booster != BoosterId::BoosterSwap || !stage.mPuzzleStage ||
               stage.mPuzzleStage->stagedataid != SwapLesson;
    return !UserDataManager::IsPuzzleItemOpen_PuzzleInItem(static_cast<int32_t>(booster),
                                                           stage.mStage ? stage.mStage->stageid : 0);
}

// In a beginner event the booster is lent, so the player's own stock doesn't matter. Elsewhere, an
// unlimited booster counts even with a stock of 0.
bool HasOne(BoosterId booster) {
    const Data::User::Item& items = *Data::UserData::Instance()->mItem;
    return GetStageContext().IsBeginnerEventStage() || items.GetBooster(booster) > 0 ||
           items.IsInfinityBoosterState(items.GetBoosterItemId(booster));
}

} // namespace

void BoosterBar::SetBoosterIcons(PuzzleHudView& view, PuzzleGame& game) {
    m_View = &view;
    mPG = &game;
    m_BoardMaskView = game.GetSceneObject()->GetComponent<PuzzleBoardMaskView>(Search::Below, true);
    if (!Data::UserData::Instance()) return;
    // Places without an icon are skipped, so the bar may have fewer icons than the table has
    // entries.
    for (size_t i = 0; i < std::size(boostertbl); ++i)
        if (const auto place = static_cast<int32_t>(i); place < m_BoosterIcons.Count() && m_BoosterIcons[place])
            m_BoosterIcons[place]->SetData(game, boostertbl[i], {this, &BoosterBar::OnClickBoosterIcon},
                                           IsLocked(boostertbl[i]));
}

void BoosterBar::UpdateDisplayBoosterIcons(bool animates) {
    if (!Data::UserData::Instance()) return;
    for (const Ref<PuzzleBoosterListItem>& item : m_BoosterIcons)
        if (item) item->UpdateDisplay(animates);
}

void BoosterBar::SetBoosterInteractable(bool isOn) {
    for (const Ref<PuzzleBoosterListItem>& item : m_BoosterIcons)
        if (item) item->SetInteractable(isOn);
}

Ref<PuzzleBoosterListItem> BoosterBar::GetBoosterIcon(BoosterId booster) const {
    for (const Ref<PuzzleBoosterListItem>& item : m_BoosterIcons)
        if (item && item->Booster() == booster) return item;
    return nullptr;
}

// During a lesson about a booster, its icon can be tapped whatever happens on the board, but only in one step of the
// lesson.
bool BoosterBar::IsClickBoosterIcon() const {
    using Lesson = StageLessons::STutorialKind;
    // In these lessons the answer comes from the lesson alone, and the state of the board below
    // isn't consulted.
    for (const Lesson lesson :
         {Lesson::BoosterPointCrash, Lesson::BoosterCrossCrash, Lesson::BoosterSwap, Lesson::BeginnerEventSwap})
        if (mPG->Lessons->mSTutorialKind == lesson) return mPG->Lessons->IsBoosterAsked();
    return mPG->Flow->mState == StageFlow::STATE::NORMAL && !mPG->Combos->IsRireRireRush() &&
           mPG->Input->HasInput(nullptr, false, true);
}

void BoosterBar::OnClickBoosterIcon(BoosterId booster, const Ref<BoosterIcon>&) {
    // mPopupShowing covers the bar's own purchase and use modes, while the popup count covers
    // popups opened elsewhere.
    if (!IsClickBoosterIcon() || m_View->mPopupShowing || PopupManager::Instance()->GetActivePopupCount() > 0 ||
        IsLocked(booster))
        return;
    if (HasOne(booster)) return UseBoosterMode(booster);
    StartTask(this, Buy(booster));
}

Task<> BoosterBar::Buy(BoosterId booster) {
    bool isBought = false;
    {
        // Raised only for this block, so it is down again before UseBoosterMode sets it for its
        // own purposes.
        const RaisedFlag showing(m_View->mPopupShowing);
        isBought = co_await BuyBoosterPopup::Show(booster, PopupManager::CloseType::Back);
    }
    UpdateDisplayBoosterIcons(isBought);
    m_View->SetGameSpeedLock(); // the player may have bought a subscription
    using State = StageFlow::STATE;
    // Read after the popup has closed, because the state may have changed since the tap.
    const State now = mPG->Flow->mState;
    if (now == State::WIN_CHECK_PAUSE || now == State::LOSE_CHECK_PAUSE) co_return; // the battle was decided meanwhile
    // Asks HasOne as well, so a booster gained in some other way while the popup was open can be
    // used at once.
    if (isBought || HasOne(booster)) UseBoosterMode(booster);
}

void BoosterBar::UseBoosterMode(BoosterId booster) {
    const Data::User::Item& items = *Data::UserData::Instance()->mItem;
    mPG->InStageBoosters->OnBoosterUIOpen(booster, static_cast<Define::Item::Id>(items.GetBoosterItemId(booster)));
    ShowBoardMask(true);
    const Ref<PuzzleBoosterListItem> item = GetBoosterIcon(booster);
    // Removes a copy left from an earlier use before making a new one.
    if (mChoiceBoosterIconShadow) Destroy(mChoiceBoosterIconShadow->GetSceneObject());
    if (item && item->Icon() && m_Floating) {
        mChoiceBoosterIconShadow = Instantiate(item->Icon(), m_Floating->GetTransform(), true);
        const Ref<Transform> copy = mChoiceBoosterIconShadow->GetTransform(), original = item->Icon()->GetTransform();
        // The copy lies exactly over the original, which is hidden below, so the icon seems to
        // rise out of the bar.
        copy->SetPosition(original->Position());
        const auto putBack = [this] {
            // Tapping the floating copy cancels the booster, except in a tutorial, where the
            // player can't back out this way.
            if (!mPG->InStageBoosters->mBoosterTutorial) CloseNowBoosterUI(false);
        };
        mChoiceBoosterIconShadow->SetData(booster, {this, putBack}, false);
        mChoiceBoosterIconShadow->DisableNumEffect();
        const float size = copy->LocalScale().x + 0.05f;
        // Pulses without end until the copy is destroyed: a scale of 1 grows to 1.05 in 0.4
        // seconds and shrinks again. It runs on the real clock, apart from the speed of the game.
        TweenScale(copy, {size, size, 1}, 0.4f).SetLoops(-1, Loops::YoYo).SetClock(Clock::Real);
        item->Hide(true);
    }
    SoundManager::Instance()->Play(AddressableKeyEnum::RC_SE_013, {.Port = Port::SE3, .Priority = 10});
    m_View->mPopupShowing = true;
    m_View->ShowPuzzleMoveBase(false);
    if (!m_BoosterUseUI) return;
    // The first callback ends the mode as used, the second as cancelled.
    m_BoosterUseUI->Init(booster, {this, [this] { EndBoosterMode(true); }}, {this, [this] { EndBoosterMode(false); }});
}

bool BoosterBar::IsOpenBoosterUseUI() const { return m_BoosterUseUI && m_BoosterUseUI->IsOn(); }

void BoosterBar::CloseNowBoosterUI(bool isUsed) {
    // An open panel is closed through its own button handlers. Without one, the mode is ended
    // directly, so that the mask and the floating icon still go away.
    if (!IsOpenBoosterUseUI()) return EndBoosterMode(isUsed);
    if (isUsed) m_BoosterUseUI->OnClick_Use();
    else m_BoosterUseUI->OnClick_Close();
}

void BoosterBar::EndBoosterMode(bool isUsed) {
    // Only cancelling has a sound here.
    if (!isUsed) SoundManager::Instance()->Play(AddressableKeyEnum::RC_SE_014, {.Port = Port::SE3, .Priority = 10});
    m_View->ShowPuzzleMoveBase(true);
    m_View->mPopupShowing = false;
    ShowBoardMask(false);
    if (mChoiceBoosterIconShadow) Destroy(mChoiceBoosterIconShadow->GetSceneObject());
    mChoiceBoosterIconShadow = nullptr;
    // Read before OnBoosterUIClose is told of the end, as the id is needed both to show the right
    // icon again and for that call.
    const BoosterId booster = mPG->InStageBoosters->mUseBoosterId;
    if (const Ref<PuzzleBoosterListItem> item = GetBoosterIcon(booster)) item->Hide(false);
    // Comes last, so the bar and the view are back to normal before the booster takes effect or is
    // dropped.
    mPG->InStageBoosters->OnBoosterUIClose(booster, isUsed);
}

void BoosterBar::ShowBoardMask(bool isShown) {
    // The mask is optional; without one, the booster mode works the same but the board isn't
    // masked.
    if (!m_BoardMaskView) return;
    if (isShown) m_BoardMaskView->Open(*mPG);
    else m_BoardMaskView->Close();
}
