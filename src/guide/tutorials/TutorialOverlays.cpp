/*
 * Loads, places, moves and removes the pieces that a tutorial lays over the screen, such as the
 * text window, the box, the cursor and the arrows. Apart from arrows and scenes, a piece lives in
 * a Slot, whose counter tells a late load that its piece has been removed or replaced meanwhile.
 * When a piece that the window should keep clear of appears, MakeRoomForWindow looks for a new
 * place for the window. The callbacks for showing a piece are also called when its load fails, so
 * that a waiting lesson can continue.
 */
#include "guide/tutorials/TutorialOverlays.h"

#include "assets/ResManager.h"
#include "assets/SoundManager.h"
#include "engine/anim/Animator.h"
#include "engine/objects/Instantiate.h"
#include "engine/objects/RectTransform.h"
#include "engine/objects/Template.h"
#include "engine/platform/Screen.h"
#include "engine/tween/TransformTweens.h"
#include "engine/tween/Tweens.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/CanvasGroup.h"
#include "guide/tutorials/FreePlace.h"
#include "guide/tutorials/TutorialImage.h"
#include "guide/tutorials/TutorialWindow.h"
#include "puzzle/stage/StageRoom.h"
#include "ui/effects/AnimationWait.h"

#include <algorithm>

namespace {

constexpr float Unit = 100; // the size of a box at scale 1

Vector3 WithDepth(Vector2 flat, float z) { return {flat.x, flat.y, z}; }

void Put(const Ref<SceneObject>& made, const TutorialPlace& place) {
    const Ref<Transform> at = made->GetTransform();
    if (place.IsWorld) {
        at->SetPosition(place.Position);
        // The offset is added in the parent's space after the world position is set, so it follows
        // the scale and rotation of the parent.
        at->SetLocalPosition(at->LocalPosition() + place.Offset);
    } else if (RectTransform* rect = place.IsAnchored ? at->AsRect() : nullptr) {
        // Needs a RectTransform. Without one, an anchored place is treated as a local position
        // below.
        rect->SetAnchoredPosition(Vector2(place.Position));
    } else {
        at->SetLocalPosition(place.Position);
    }
}

void Sway(const Ref<Transform>& arrow, Vector3 way) {
    // Swings by this way and back without end, 0.3 seconds in each direction. The real clock keeps
    // the arrow moving while game time stands still.
    TweenLocalPosition(arrow, way, 0.3f).SetRelative().SetLoops(-1, Loops::YoYo).SetClock(Clock::Real).BindTo(arrow);
}

} // namespace

void TutorialOverlays::Load(int32_t key, const TutorialPlace& place,
                            std::function<void(const Ref<SceneObject>&)> then) {
    // Copies the place and the callback, because the load may finish after the caller has
    // returned.
    const auto make = [place, then](const Shared<Template>& original) {
        // The parent may be destroyed during the load. That is reported with null like a failed
        // load, so each callback has to check for it.
        if (!place.Parent) return then(nullptr);
        const Ref<SceneObject> made = Instantiate(original->Root(), place.Parent->GetTransform());
        Put(made, place);
        then(made);
    };
    const auto fail = [then] { then(nullptr); };
    ResManager::Instance()->AddressableLoadAsset<Template>(key, {&m_Host, make}, ResManager::CachePriority::Scene,
                                                           {&m_Host, fail}, {&m_Host, fail});
}

void TutorialOverlays::Show(Slot& slot, int32_t key, const TutorialPlace& place, const Callback<>& shown, Fit fit) {
    Remove(slot);
    // Remove has just raised the counter, and its new value is kept here. If it is 5 and another
    // Show or Remove makes it 6 before the load ends, the late piece is destroyed and the newer
    // call wins. The slot is held by reference, so it must outlive the load.
    const auto keep = [this, &slot, call = slot.m_Calls, shown, fit](const Ref<SceneObject>& made) {
        if (made && call != slot.m_Calls) {
            Destroy(made);
        } else if (made) {
            slot.m_Shown = made;
            // The size is set before room is made, because the window has to avoid the piece at
            // its final size.
            if (fit) fit(made);
            MakeRoomForWindow();
        }
        shown();
    };
    Load(key, place, keep);
}

void TutorialOverlays::Remove(Slot& slot) {
    // Raised even if nothing is shown, since a piece may still be loading, and this is what makes
    // it outdated.
    ++slot.m_Calls;
    if (const Ref<SceneObject> shown = std::exchange(slot.m_Shown, nullptr)) Destroy(shown);
}

void TutorialOverlays::SetTutorialWindow(const TutorialPlace& place, const Text& text, const Look& look,
                                         const Callback<>& opened) {
    // Raises the counter, so it has to come before the callback below copies it.
    DestroyTutorialWindow();
    const auto open = [this, place, text, look, opened, call = mTutorialWindow.m_Calls](const Ref<SceneObject>& made) {
        const Ref<TutorialWindow> window = made ? made->GetComponent<TutorialWindow>() : nullptr;
        if (!window || call != mTutorialWindow.m_Calls) {
            if (made) Destroy(made);
            return opened();
        }
        mTutorialWindow.m_Shown = made;
        // Remembers the wanted place, because making room may move the window. Each search starts
        // from here and not from the last result, so the window can come back once a piece is
        // gone.
        m_WindowPlace = made->GetTransform()->LocalPosition();
        m_WindowScale = place.Scale;
        FitWindow();
        // The window is moved before the caller hears that it is open.
        const auto ready = [this, opened] {
            MakeRoomForWindow();
            opened();
        };
        window->SetWindow(text, look, {&m_Host, ready});
    };
    Load(AddressableKeyEnum::TutorialWindow, place, open);
}

void TutorialOverlays::SetTutorialWindowText(const Text& text) {
    if (!mTutorialWindow) return;
    mTutorialWindow.m_Shown->GetComponent<TutorialWindow>()->SetText(text);
    SoundManager::Instance()->Play(AddressableKeyEnum::RC_SE_193, {.Port = Define::Common::Port::SE1});
    // Another text may change the size of the body, so the old place may no longer fit.
    MakeRoomForWindow();
}

namespace {

template <class Window>
void Close(Ref<SceneObject> shown, TutorialPanel::CloseType type, const Callback<>& closed) {
    if (shown) shown->GetComponent<Window>()->CloseWindow(type, closed);
}

} // namespace

void TutorialOverlays::DestroyTutorialWindow(CloseType type, const Callback<>& closed) {
    ++mTutorialWindow.m_Calls;
    // The slot is emptied before the window starts to close. It no longer counts as shown then,
    // and a new one can be loaded meanwhile. Unlike Remove, this lets the window close in its own
    // way.
    Close<TutorialWindow>(std::exchange(mTutorialWindow.m_Shown, nullptr), type, closed);
}

void TutorialOverlays::DestroyTutorialImage(CloseType type, const Callback<>& closed) {
    ++m_TutorialImage.m_Calls;
    Close<TutorialImage>(std::exchange(m_TutorialImage.m_Shown, nullptr), type, closed);
}

void TutorialOverlays::DisplayTutorialEffect(const TutorialPlace& place, const Text& text, const Callback<>& finished) {
    // An effect uses the slot of the window, so each of them replaces the other.
    DestroyTutorialWindow();
    const auto open = [this, text, finished, call = mTutorialWindow.m_Calls](const Ref<SceneObject>& made) {
        const Ref<TutorialWindow> window = made ? made->GetComponent<TutorialWindow>() : nullptr;
        if (!window || call != mTutorialWindow.m_Calls) {
            if (made) Destroy(made);
            return finished();
        }
        mTutorialWindow.m_Shown = made;
        // An empty scale marks an effect. MakeRoomForWindow then returns at once and leaves the
        // place and size to the animation.
        m_WindowScale = {};
        window->SetWindow(text, {.HasMarker = false, .Sound = 0}, {});
        AnimationWait::Play(made, {}, {}, finished);
    };
    Load(AddressableKeyEnum::TutorialEffect, place, open);
}

void TutorialOverlays::PlayTutorialScene(int32_t key, const TutorialPlace& place, const Callback<>& finished) {
    // A scene isn't kept in a slot, so DestroyAll doesn't reach it. It is destroyed when its
    // animation ends, before the caller is told.
    const auto play = [this, finished](const Ref<SceneObject>& made) {
        if (!made) return finished();
        const auto end = [made, finished] {
            Destroy(made);
            finished();
        };
        AnimationWait::Play(made, {}, {}, {&m_Host, end});
    };
    Load(key, place, play);
}

void TutorialOverlays::SetTutorialImage(int32_t atlas, const Text& sprite, const TutorialPlace& place, const Look& look,
                                        const Callback<>& opened) {
    DestroyTutorialImage();
    // Goes the same way as the window but with its own slot, so both can be shown together. The
    // image stays where it is, and the window makes way for it.
    const auto open = [=, this, call = m_TutorialImage.m_Calls](const Ref<SceneObject>& made) {
        const Ref<TutorialImage> window = made ? made->GetComponent<TutorialImage>() : nullptr;
        if (!window || call != m_TutorialImage.m_Calls) {
            if (made) Destroy(made);
            return opened();
        }
        m_TutorialImage.m_Shown = made;
        made->GetTransform()->SetLocalScale(WithDepth(place.Scale, 1));
        const auto ready = [this, opened] {
            MakeRoomForWindow();
            opened();
        };
        window->SetWindow(atlas, sprite, look, {&m_Host, ready});
    };
    Load(AddressableKeyEnum::TutorialImage, place, open);
}

void TutorialOverlays::DisplayTutorialCircle(const TutorialPlace& place, const Callback<>& shown) {
    Show(mTutorialCircle, AddressableKeyEnum::TutorialCircle, place, shown,
         [place](const Ref<SceneObject>& made) { made->GetTransform()->SetLocalScale(WithDepth(place.Scale, 1)); });
}

// Shows a box whose frame always has the same width.
void TutorialOverlays::DisplayTutorialBox(const TutorialPlace& place, const Callback<>& shown, float alpha) {
    const auto fit = [place, alpha](const Ref<SceneObject>& made) {
        const Ref<Transform> box = made->GetTransform()->Find("Box");
        if (!box) return;
        // Resized instead of scaled, because a scale would stretch the frame, too. A place with
        // scale 2 by 1.5 gives a size of 200 by 150.
        if (RectTransform* rect = box->AsRect()) rect->SetSizeDelta(place.Scale * Unit);
        if (const Ref<CanvasGroup> shade = box->GetSceneObject()->GetComponent<CanvasGroup>(Search::Below))
            shade->SetAlpha(alpha);
    };
    Show(mTutorialBox, AddressableKeyEnum::TutorialBox, place, shown, fit);
}

void TutorialOverlays::DisplayTutorialGeneralMask(int32_t key, const TutorialPlace& place, const Callback<>& shown) {
    Show(mTutorialGeneralMask, key, place, shown,
         [place](const Ref<SceneObject>& made) { made->GetTransform()->SetLocalScale(WithDepth(place.Scale, 1)); });
}

void TutorialOverlays::DisplayTutorialFilter(const Ref<SceneObject>& parent, const Callback<>& shown) {
    Show(mTutorialFilter, AddressableKeyEnum::TutorialFilter, {.Parent = parent}, shown);
}

void TutorialOverlays::EnableArrow(const Ref<SceneObject>& overlay, bool isLeft, bool isOn) {
    const Ref<Transform> arrow = overlay ? overlay->GetTransform()->Find(isLeft ? "arrow_l" : "arrow_r") : nullptr;
    if (!arrow) return;
    // Ends the old swaying first, or a second call would lay another one on top of it.
    KillTweens(arrow);
    arrow->GetSceneObject()->SetActive(isOn);
    if (!isOn) return;
    MakeRoomForWindow();
    // Both arrows start inwards, the left one to the right and the right one to the left.
    Sway(arrow, {isLeft ? 30.0f : -30.0f, 0, 0});
}

void TutorialOverlays::Move(const Slot& slot, const Motion& motion, const Callback<>& moved) {
    // With nothing to move there is nothing to wait for, so the caller is told at once.
    if (!slot) return moved();
    const Ref<Transform> place = slot.m_Shown->GetTransform(), box = place->Find("Box");
    // Without a target only the size changes. For a relative motion the target is a distance and
    // not a place.
    if (motion.To.HasValue()) {
        const Vector3 to = motion.To.Value();
        Tween way =
            motion.IsWorld ? TweenPosition(place, to, motion.Seconds) : TweenLocalPosition(place, to, motion.Seconds);
        if (motion.IsRelative) way.SetRelative();
        way.SetClock(Clock::Real);
    }
    // An overlay with a box is resized as in DisplayTutorialBox, so its frame keeps its width
    // during the motion. The others are scaled.
    RectTransform* rect = box ? box->AsRect() : nullptr;
    Tween size = rect ? TweenSize(Ref<RectTransform>(rect), motion.Scale * Unit, motion.Seconds)
                      : TweenScale(place, WithDepth(motion.Scale, 1), motion.Seconds);
    size.SetClock(Clock::Real);
    // A timer calls back, because the overlay may be destroyed before the animation ends.
    CallAfter(
        &m_Host, motion.Seconds, [moved] { moved(); }, Clock::Real);
}

void TutorialOverlays::DisplayTutorialCursor(const TutorialPlace& place, const Text& animation,
                                             const Callback<>& shown) {
    const auto play = [animation](const Ref<SceneObject>& made) {
        const Ref<Animator> hand = made->GetComponent<Animator>(Search::Below);
        // Without a name, the hand keeps the animation it starts with.
        if (hand && !animation.IsEmpty()) hand->Play(animation);
    };
    Show(mTutorialCursor, AddressableKeyEnum::TutorialCursor, place, shown, play);
}

void TutorialOverlays::DisplayTutorialFallPointerOnBox(Vector3 position, const Callback<>& shown) {
    // The pointer hangs on the box, so it moves and disappears with it. If no box is shown, the
    // parent is null: nothing is made, but the callback still comes.
    Show(mTutorialFallPointer, AddressableKeyEnum::TutorialFallPointer, {.Parent = mTutorialBox, .Position = position},
         shown);
}

Routine TutorialOverlays::FallPointerTweenAnimationRoutine(float height, float seconds) {
    RectTransform* rect = mTutorialFallPointer ? mTutorialFallPointer.m_Shown->GetTransform()->AsRect() : nullptr;
    // Only the height changes, and the window makes room once it has its final value.
    if (rect) co_await TweenSize(Ref<RectTransform>(rect), {rect->Size().x, height}, seconds);
    MakeRoomForWindow();
    // Lets at least one frame pass, even if there is no pointer.
    co_await Frame();
}

void TutorialOverlays::AddTutorialArrow(const TutorialPlace& place, ARROWKIND kind,
                                        const Callback<Ref<SceneObject>>& shown) {
    const auto keep = [this, place, kind, shown](const Ref<SceneObject>& made) {
        if (made) {
            // Several arrows can be shown at a time, so they go into a list and don't replace one
            // another.
            mTutorialArrows.Add(made);
            made->GetTransform()->SetLocalScale(WithDepth(place.Scale, 1));
            if (kind == ARROWKIND::UP) made->GetTransform()->SetLocalEulerAngles({0, 0, 180});
            // An arrow of kind UP starts downwards and one of kind DOWN upwards, each by 30. The
            // way counts in the parent's space, so the half turn above doesn't reverse it.
            Sway(made->GetTransform(), {0, kind == ARROWKIND::UP ? -30.0f : kind == ARROWKIND::DOWN ? 30.0f : 0.5f, 0});
        }
        shown(made);
    };
    Load(AddressableKeyEnum::TutorialArrow, place, keep);
}

void TutorialOverlays::DestroyAllTutorialArrows() {
    for (const Ref<SceneObject>& arrow : std::exchange(mTutorialArrows, List<Ref<SceneObject>>::Empty()))
        Destroy(arrow);
}

void TutorialOverlays::DestroyAll() {
    for (Slot* slot : {&mTutorialCircle, &mTutorialBox, &mTutorialCursor, &mTutorialGeneralMask, &mTutorialFilter,
                       &mTutorialFallPointer})
        Remove(*slot);
    // These two raise their counters as well, so a window or image that is still loading won't
    // appear afterwards.
    DestroyTutorialWindow();
    DestroyTutorialImage();
    DestroyAllTutorialArrows();
}

void TutorialOverlays::FollowWindow() {
    const Vector2 screen(static_cast<float>(Screen::Get().Width), static_cast<float>(Screen::Get().Height));
    // A new screen size makes room in this call and the next two, since the layout may need some
    // frames to settle. It has to be called once per frame for that.
    if (std::exchange(m_Screen, screen) != screen) m_FramesToFollow = 3;
    if (m_FramesToFollow == 0) return;
    --m_FramesToFollow;
    MakeRoomForWindow();
}

float TutorialOverlays::ScaleOn(const Transform& parent) {
    const StageRoom room =
        StageRoom::Of(static_cast<float>(Screen::Get().Width) / static_cast<float>(Screen::Get().Height));
    const Ref<Canvas> canvas = parent.GetSceneObject()->GetComponent<Canvas>(Search::Above, true);
    if (!room.IsTall || !canvas) return 1;
    // The scale that the parents already add below the root canvas. It is divided out, so that the
    // window isn't enlarged twice.
    const float own = parent.WorldScale().x / canvas->Root()->GetTransform()->WorldScale().x;
    // With a room scale of 1.5 and an own scale of 1.2, the window gets 1.25, which makes 1.5 in
    // all. An own scale of 2 would give 0.75, but the limit keeps it at 1, so the window is never
    // shrunk. The room scale must be at least 1 here, as std::clamp needs ordered limits.
    return std::clamp(room.Scale / own, 1.0f, room.Scale);
}

void TutorialOverlays::FitWindow() const {
    const Ref<Transform> window = mTutorialWindow.m_Shown->GetTransform();
    // Starts from the stored scale and not from the current one, so repeated calls don't add up. A
    // window must be shown.
    window->SetLocalScale(WithDepth(m_WindowScale * ScaleOn(*window->Parent()), 1));
}

void TutorialOverlays::MakeRoomForWindow() {
    if (!mTutorialWindow || m_WindowScale == Vector2()) return;
    // Comes before the search, because the scale decides how much room the body takes.
    FitWindow();
    const Ref<SceneObject> body = mTutorialWindow.m_Shown->GetComponent<TutorialWindow>()->Body();
    List<Ref<SceneObject>> shown = List<Ref<SceneObject>>::Empty();
    // The cursor, the filter and the arrows aren't in this list, so the window may lie over them.
    for (const Slot* slot :
         {&mTutorialBox, &mTutorialCircle, &mTutorialGeneralMask, &m_TutorialImage, &mTutorialFallPointer})
        if (*slot) shown.Add(slot->m_Shown);
    if (body) FreePlace::KeepOff(mTutorialWindow.m_Shown, m_WindowPlace, body, shown);
}
