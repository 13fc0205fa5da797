/*
 * Slides the header and the footer by setting flags of their animators, and reports the end of the
 * movement through one pending callback. Slide tells whether a bar really moves, and Await uses
 * this to call back at once or to wait for an animation event or a timer. A newer wait replaces an
 * older one. The footer also carries the play buttons that are lent to dialogs, and the last
 * methods give screen positions of icons and buttons in the bars.
 */
#include "home/HomeHud.h"

#include "core/define/Item.h"
#include "core/define/OtherFlag.h"
#include "engine/anim/Animator.h"
#include "engine/objects/RectTransform.h"
#include "engine/tween/Tweens.h"
#include "engine/ui/Canvas.h"
#include "home/HomeButtons.h"
#include "home/HomeEntry.h"
#include "home/HomeStates.h"
#include "home/shop/HomeHeartShop.h"
#include "island/IslandManager.h"
#include "save/UserData.h"
#include "save/player/Player.h"
#include "session/StageContext.h"
#include "ui/effects/AnimationEvents.h"
#include "ui/header/CockpitHeader.h"

namespace {

const AnimationId IsShow("IsShow"), OutType("OutType");

// The flag is set when a slide starts, so this is also true while the bar is still on its way in.
bool IsShown(const Ref<Animator>& animator) { return animator && animator->GetFlag(IsShow); }

// Returns whether the player has no name yet. A story asks for it before the home is shown.
bool IsNameMissing() {
    // The name counts as missing only if the table has a row for StoryInputName. Otherwise nothing
    // would ask for it here, and the header and footer would stay away.
    return !Data::UserData::Instance()->mPlayer->OtherFlag.IsOn(Define::OtherFlag::Id::InputName) &&
           HomeStates::Find(HomeGame::STATE::StoryInputName);
}

// Returns whether the island editor is open, which has its own widgets.
bool IsIslandCovered() {
    const Ref<IslandManager> island = IslandManager::HasInstance() ? IslandManager::Instance() : nullptr;
    return island && island->IsEditMode;
}

} // namespace

void HomeHud::ShowHeaderFooter(const Callback<>& finished) {
    // Comes before the early return, so a waiting callback is called even if the bars may not be
    // shown now. It is emptied first, so it can call this method again without running twice.
    std::exchange(m_Finished, {})();
    if (IsNameMissing() || GetStageContext().PushStagePlayLocation == 1 || IsIslandCovered()) return finished();
    if (m_Home.mHomeHeader) m_Home.mHomeHeader->SetShowAcornOnly(HomeEntry::IsFirstPlay());
    HomeHeartShop::Connect(m_Home);
    const bool moves = Slide(m_Home.mHeaderAnimator, true);
    if (!HomeEntry::IsFirstPlay()) Slide(m_Home.mFooterAnimator, true);
    if (finished) Await(finished, moves);
}

void HomeHud::HideHeaderFooter(const Callback<>& finished) {
    const bool moves = Slide(m_Home.mHeaderAnimator, false);
    Slide(m_Home.mFooterAnimator, false);
    // Called even without a callback, because this replaces the one that a show may have left
    // waiting. That one must not run once the bars slide out again.
    Await(finished, moves);
}

void HomeHud::ShowFooter(const Callback<>& finished) {
    const bool moves = Slide(m_Home.mFooterAnimator, true);
    if (finished) Await(finished, moves);
}

void HomeHud::HideFooter(int32_t hideType, const Callback<>& finished) {
    Await(finished, Slide(m_Home.mFooterAnimator, false, hideType));
}

void HomeHud::LendPlayButtons(bool isLent) {
    constexpr int Usual = 99, OverDialogs = 101;
    // The footer slides out in both directions, lending and returning. After that it stays hidden
    // until ShowLentButtons or one of the show methods brings it in.
    ShowLentButtons(false);
    if (const Ref<Canvas> canvas = m_Home.GetComponent<Canvas>()) canvas->SetSortingOrder(isLent ? OverDialogs : Usual);
    const Ref<Transform> others =
        m_Home.mFooterAnimator ? m_Home.mFooterAnimator->GetTransform()->Find("LeftBottom") : nullptr;
    if (others) others->GetSceneObject()->SetActive(!isLent);
    if (m_Home.mButtons) m_Home.mButtons->ShowEventButton(!isLent);
}

void HomeHud::ShowLentButtons(bool isShown) { Slide(m_Home.mFooterAnimator, isShown); }

bool HomeHud::Slide(const Ref<Animator>& animator, bool isShown, int32_t outType) {
    // A bar that already has the wanted flag starts no animation, so no event would mark its end.
    // The result false tells the caller not to wait for one.
    if (!animator || IsShown(animator) == isShown) return false;
    animator->SetInteger(OutType, outType);
    animator->SetFlag(IsShow, isShown);
    return true;
}

// Calls "finished" when the animation has ended, or at once if nothing moves. The timer is for animations without an
// event at their end.
void HomeHud::Await(const Callback<>& finished, bool moves) {
    constexpr float LongestSlide = 1;
    m_Finished = finished;
    // Numbers the waits, so that late timers and events of an older one do nothing. If a show took
    // number 4 and a hide then took 5, the timer of the show finds 4 != 5 and leaves the callback
    // of the hide alone.
    const int32_t wait = ++m_Wait;
    const auto finish = [this, wait] {
        // Both animators and the timer may get here. The first one empties m_Finished, so the
        // callback runs once.
        if (wait == m_Wait) std::exchange(m_Finished, {})();
    };
    if (!moves) return finish();
    for (const Ref<Animator>& animator : {m_Home.mHeaderAnimator, m_Home.mFooterAnimator})
        if (const Ref<AnimationEvents> events = animator ? animator->GetComponent<AnimationEvents>() : nullptr)
            events->mOnAnimationFinish.Set(&m_Home, finish);
    CallAfter(&m_Home, LongestSlide, finish);
}

Nullable<Vector2> HomeHud::CounterOf(int32_t item) const {
    const Ref<CockpitHeader> header = m_Home.mHomeHeader;
    const bool isAcorn = item == static_cast<int32_t>(Define::Item::Id::Acorn);
    const Ref<Transform> icon = !header ? nullptr : isAcorn ? header->GetTransformAcorn() : header->GetTransformJewel();
    const Ref<Canvas> canvas = icon ? icon->GetSceneObject()->GetComponent<Canvas>(Search::Above) : nullptr;
    if (!canvas) return {};
    return canvas->ToScreen(icon->Position());
}

Nullable<Vector2> HomeHud::MenuButton() const {
    const Ref<SceneObject> button =
        m_Home.mButtons ? m_Home.mButtons->Find(HomeGame::STATE::IslandManagementPopup) : nullptr;
    const Ref<Canvas> canvas = button ? button->GetComponent<Canvas>(Search::Above) : nullptr;
    if (!canvas || !m_Home.mFooterAnimator) return {};
    const Ref<RectTransform> footer = m_Home.mFooterAnimator->GetTransform()->AsRect();
    const Ref<Transform> frame = footer->Parent();
    // How far the footer is from its place while shown, which is the anchored position zero.
    // Taking the difference of two points drops the frame's own position but keeps its scale. With
    // a footer at (0, -300) and a scale of 1 this is (0, -300, 0), and subtracting it below lifts
    // the button by 300.
    const Vector3 slid = frame->ToWorld(Vector3(footer->AnchoredPosition())) - frame->ToWorld(Vector3::Zero);
    return canvas->ToScreen(button->GetTransform()->Position() - slid);
}

// Unlike IsShown, this asks for the state that the animator is in now, not for the wanted one. A
// missing animator counts as not idle.
bool HomeHud::IsIdle(const Ref<Animator>& animator) { return animator && animator->CurrentState().Is("Idle"); }
bool HomeHud::IsIdleHeaderAnimation() const { return IsIdle(m_Home.mHeaderAnimator); }
bool HomeHud::IsIdleFooterAnimation() const { return IsIdle(m_Home.mFooterAnimator); }
