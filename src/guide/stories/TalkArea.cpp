/*
 * Shows a story's speech balloon with its name plates, its tail and the mark that asks for a tap.
 * WindowActive must come before FukidashiArrowSetPos, because the tail is chosen by the style that
 * WindowActive stored. PointAt comes last, since a new speaker clears the object that the tail
 * follows. From then on OnLateUpdate keeps the tail and the plates in place for as long as
 * m_Speaker is set. The tap mark is independent of this: it is moved by an endless routine that
 * has to be stopped.
 */
#include "guide/stories/TalkArea.h"

#include "core/types/KeepingPosition.h"
#include "engine/async/Wait.h"
#include "engine/draw/Camera.h"
#include "engine/frame/Time.h"
#include "engine/objects/RectTransform.h"
#include "engine/tween/TransformTweens.h"
#include "engine/tween/Tweens.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Label.h"
#include "guide/stories/StoryTalkSelectUIController.h"
#include "guide/stories/TalkWindow.h"
#include "island/IslandManager.h"
#include "ui/effects/TypeText.h"

#include <cmath>
#include <numbers>

COMPONENT(TalkArea, FIELD(mBgParent), FIELD(mTalkImageParentNotSafeArea), FIELD(mTalkImageParent), FIELD(typeText),
          FIELD(line), FIELD(TapStringParent), FIELD(SkipFadeFilter), FIELD(Choices), FIELD(WindowParent),
          FIELD(WindowNormal), FIELD(WindowShout), FIELD(WindowTutorial), FIELD(WaitingMarker), FIELD(mNameParentL),
          FIELD(mNameParentR), FIELD(mNameL), FIELD(mNameR), FIELD(mCharaParentL), FIELD(mCharaParentR));

namespace {

using Kind = Define::Story::FUKIDASHI_KIND;
using Direction = Define::Story::FUKIDASHI_DIR;
using Place = Define::Story::POSKIND;

// Relies on the order of the enum, where L1 to L3 come first and CL1 to CL3 lie together. A value
// below L1 would also count as left, so callers check IsKnown first wherever the side matters.
bool IsLeft(Place place) { return place <= Place::L3 || (place >= Place::CL1 && place <= Place::CL3); }
bool IsKnown(Place place) { return place >= Place::L1 && place <= Place::CR3; }

void Show(const Ref<SceneObject>& object, bool isShown) {
    if (object) object->SetActive(isShown);
}

// Returns the tail that points at this place.
auto ArrowFor(Place place) {
    // CL2 and CR2 have tails of their own, so they are tested before the ranges. The other places
    // above R3 share mArrowC.
    if (place == Place::CL2) return &TalkWindow::mArrowCL;
    if (place == Place::CR2) return &TalkWindow::mArrowCR;
    if (place <= Place::L3) return &TalkWindow::mArrowL;
    return place <= Place::R3 ? &TalkWindow::mArrowR : &TalkWindow::mArrowC;
}

} // namespace

void TalkArea::WindowActive(FUKIDASHI_KIND kind, FUKIDASHI_DIR direction) {
    constexpr float Duration = 0.25f, Flat = 0.01f;
    const bool wasShown = WindowParent->GetSceneObject()->IsActive();
    WindowParent->GetSceneObject()->SetActive(true);
    // A kind outside this range leaves the three styles as they are, although it is still stored
    // below.
    if (kind >= Kind::THINK && kind <= Kind::TUTORIAL) {
        WindowNormal->GetSceneObject()->SetActive(kind <= Kind::NORMAL);
        WindowShout->GetSceneObject()->SetActive(kind == Kind::SHOUT);
        WindowTutorial->GetSceneObject()->SetActive(kind == Kind::TUTORIAL);
    }
    mFukidashiKind = kind;
    // A balloon that was already open only changes its style; just a hidden one grows.
    if (wasShown) return;
    const bool hasSide = direction == Direction::L || direction == Direction::R || direction == Direction::C;
    // The pivot is the point that stays still during growth: 0 is the left edge, 1 the right edge
    // and 0.5 the middle. Its vertical part is 0 in each case, on which BalloonTop relies.
    const float pivot = direction == Direction::L ? 0.0f : direction == Direction::R ? 1.0f : 0.5f;
    CompleteTweens(WindowParent);
    // Set after the old tweens are completed, so that a callback of theirs can't clear the flag
    // for the new growth.
    mBalloonAnimePlaying = true;
    Types::SetPivotWithKeepingPosition(WindowParent, pivot, 0);
    // With a side the balloon starts at 1% of its width and opens sideways. Otherwise it starts at
    // 1% of its height and rises from its lower edge.
    WindowParent->SetLocalScale(hasSide ? Vector3(Flat, 1, 1) : Vector3(1, Flat, 1));
    TweenScale(WindowParent, 1, Duration).SetEase(Ease::OutSine).OnComplete(this, [this] {
        mBalloonAnimePlaying = false;
    });
}

void TalkArea::WindowDeactive() {
    // Ends a growth that is still running, or it could go on scaling a balloon that is shown again
    // soon after.
    CompleteTweens(WindowParent);
    mBalloonAnimePlaying = false;
    m_Speaker = {};
    WindowParent->GetSceneObject()->SetActive(false);
}

// The sum is the upper edge only because WindowActive puts the pivot on the lower one.
float TalkArea::BalloonTop() const { return WindowParent->AnchoredPosition().y + WindowParent->Size().y; }

void TalkArea::NameChange(const Text& name, POSKIND place) {
    const bool hasName = !name.IsEmpty();
    // A name without a known place changes nothing. An empty name hides both plates, whatever the
    // place is.
    if (hasName && !IsKnown(place)) return;
    const bool isLeft = IsLeft(place);
    Show(mNameParentL, hasName && isLeft);
    Show(mNameParentR, hasName && !isLeft);
    if (const Ref<Label> plate = isLeft ? mNameL : mNameR; hasName && plate) plate->SetText(name);
}

void TalkArea::FukidashiArrowErase() {
    // Without a speaker, OnLateUpdate leaves the tail and the plates alone.
    m_Speaker = {};
    for (const Ref<TalkWindow>& window : {WindowNormal, WindowShout}) window->ShowArrow(nullptr);
}

void TalkArea::FukidashiArrowSetPos(POSKIND place) {
    // An unknown place keeps the previous speaker and tail.
    if (!IsKnown(place)) return;
    m_Speaker = place;
    // The followed object belonged to the previous speaker. A call of PointAt before this method
    // would be lost here.
    m_SpeakerBody = {};
    if (mFukidashiKind == Kind::THINK) WindowNormal->ShowArrow(nullptr); // thoughts have no tail
    else if (mFukidashiKind == Kind::NORMAL) WindowNormal->ShowArrow(ArrowFor(place));
    else if (mFukidashiKind == Kind::SHOUT) WindowShout->ShowArrow(ArrowFor(place));
}

void TalkArea::PointAt(const Ref<Transform>& speaker) { m_SpeakerBody = speaker; }

// Moves the tail below the speaker, as far as the balloon reaches, and the name beside it.
void TalkArea::OnLateUpdate() {
    constexpr float Edge = 110, Name = 210;
    const Ref<Canvas> canvas = GetSceneObject()->GetComponent<Canvas>(Search::Above);
    const Ref<TalkWindow>& window = mFukidashiKind == Kind::SHOUT ? WindowShout : WindowNormal;
    // While the balloon grows, its changing scale would distort the conversion into its units.
    // Without a visible tail, as for thoughts, the name plates aren't moved either.
    if (!m_Speaker.HasValue() || mBalloonAnimePlaying || !canvas || !window->ArrowPlace().HasValue()) return;
    if (m_SpeakerBody) {
        const Vector3 at = m_SpeakerBody->Position();
        // A speaker with a RectTransform is converted by the canvas, others are seen through the
        // island's camera. Both ways give a point on the screen, which the balloon can convert
        // into its own units.
        const Vector2 seen = m_SpeakerBody->AsRect() ? canvas->ToScreen(at)
                                                     : Vector2(IslandManager::Instance()->Camera->WorldToScreen(at));
        const Rect balloon = WindowParent->GetRect();
        const float most = balloon.width / 2 - Edge;
        // The offset counts from the balloon's centre and stops short of its ends. If the balloon
        // is 800 wide, most is 400 - 110 = 290, so a speaker 350 to the right gets a tail at 290.
        window->MoveArrow(std::clamp(canvas->FromScreen(seen, WindowParent).x - balloon.Center().x, -most, most));
    }
    const float tail = window->ArrowPlace().Value();
    for (const Ref<SceneObject>& name : {mNameParentL, mNameParentR}) {
        RectTransform& place = *name->GetRect();
        // The plate lies on the inner side of the tail: a tail at 290 puts it at 80, and one at
        // -100 puts it at 110.
        place.SetAnchoredPosition({tail > 0 ? tail - Name : tail + Name, place.AnchoredPosition().y});
    }
}

Nullable<TalkArea::POSKIND> TalkArea::Speaker() const {
    return WindowParent->GetSceneObject()->IsActive() ? m_Speaker : Nullable<POSKIND>();
}

void TalkArea::TextArrowStart() {
    if (!WaitingMarker) return;
    // Read only once. A later start may find the mark in the middle of a hop, and its resting
    // position would creep upwards.
    if (!markerbasePos.HasValue()) markerbasePos = WaitingMarker->AnchoredPosition();
    mTextArrowRoutine.Stop();
    mTextArrowRoutine = StartRoutine(Hop());
}

void TalkArea::TextArrowFinish() {
    mTextArrowRoutine.Stop();
    if (WaitingMarker) WaitingMarker->GetSceneObject()->SetActive(false);
}

// Three hops, each lower than the last, then a pause. The mark rotates about its vertical axis all the time.
Routine TalkArea::Hop() {
    constexpr float Hops[] = {40, 8, 2};
    constexpr float HopSeconds = 0.25f, RoundSeconds = 9 * HopSeconds;
    constexpr float Pi = std::numbers::pi_v<float>;
    WaitingMarker->GetSceneObject()->SetActive(true);
    // The loop has no end of its own; TextArrowStart and TextArrowFinish stop the routine.
    for (float time = 0;; time += Time::Delta()) {
        const float inRound = std::fmod(time, RoundSeconds);
        // A round lasts 2.25 seconds, of which hops 0 to 2 take the first 0.75. At 0.375 seconds
        // the hop is 1 and half done, so the sine is 1 and the height 8. From hop 3 on the mark
        // rests.
        const int hop = static_cast<int>(inRound / HopSeconds);
        const float height = hop < 3 ? Hops[hop] * std::sin(Pi * (inRound / HopSeconds - static_cast<float>(hop))) : 0;
        // One turn takes a second. A negative width mirrors the mark, as if it were seen from
        // behind.
        WaitingMarker->SetLocalScale({std::sin(2 * Pi * time), 1, 1});
        WaitingMarker->SetAnchoredPosition(markerbasePos.Value() + Vector2(0, height));
        co_await Frame();
    }
}

Ref<SceneObject> TalkArea::GetCharacterParent(POSKIND place) const {
    if (!IsKnown(place)) return nullptr;
    const List<Ref<SceneObject>>& side = IsLeft(place) ? mCharaParentL : mCharaParentR;
    // Places of one side whose values differ by a multiple of three share a parent. A list that is
    // too short gives null.
    const int row = static_cast<int>(place) % 3;
    return row < side.Count() ? side[row] : Ref<SceneObject>();
}
