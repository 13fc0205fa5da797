/*
 * Opens, animates, scales and closes dialogs, and blocks their buttons meanwhile. Open and Hide
 * both start an animation through BeginMoving and leave the remaining steps to FinishMoving, which
 * runs them when the animation ends, or at once if there is none. Close wraps Hide and makes sure
 * that OnClose is called once per showing. Buttons disabled by Pause are remembered in m_Paused,
 * and holds, a timer and the closing state decide when they are enabled again. ScaleFit must run
 * before the animation, since Move and CoverTitle use the scale it computes.
 */
#include "ui/dialogs/PopupBase.h"

#include "assets/SoundManager.h"
#include "core/GameUtil.h"
#include "core/device/ScreenUtil.h"
#include "engine/anim/Animator.h"
#include "engine/draw/ScreenCover.h"
#include "engine/files/Log.h"
#include "engine/frame/Time.h"
#include "engine/objects/RectTransform.h"
#include "engine/tween/GraphicTweens.h"
#include "engine/tween/TransformTweens.h"
#include "engine/tween/Tweens.h"
#include "engine/ui/Button.h"
#include "engine/ui/CanvasGroup.h"
#include "ui/buttons/DoubleTap.h"
#include "ui/dialogs/TallDialog.h"

DESCRIBE(PopupBase::AnimatorStart, FIELD(Of), FIELD(State), FIELD(KeepsState));
COMPONENT(PopupBase, FIELD(TweenType), FIELD(SEType), FIELD(IsRealTime), FIELD(OnBackKeyEvent),
          FIELD(AnimatorInitParams), FIELD(BtnLow), FIELD(isShowBtnLow), OPERATION(OK), OPERATION(Cancel),
          OPERATION(OnClick_OK), OPERATION(OnClick_Cancel), OPERATION(OnClick_Close));

namespace {

constexpr int32_t OpenSound = 1282, CloseSound = 1283;
// Seconds after which the second half of a double click can't come any more.
constexpr float SecondsBeforeTaps = 0.3f;

// Logs the current exception. A dialog must open and close even without its sound or its animation.
void LogLost(const Text& dialog, const char* part) {
    Log::Error(dialog + " has no " + part + ": " + DescribeError(std::current_exception()));
}

} // namespace

void PopupBase::OK() {
    // The handler runs while the dialog is still open. If it closes the dialog itself, the call
    // below returns at once.
    OnOK(this);
    Close();
}

void PopupBase::Cancel() {
    OnCancel(this);
    Close();
}

void PopupBase::Close(bool muteSe) {
    if (m_IsClosing || m_HasClosed) return; // a late response may try to close the dialog again
    m_IsClosing = true;
    // m_IsClosing stays set while the OnClose handlers run, and m_HasClosed is set before them. A
    // handler that calls Close again therefore changes nothing, and HasClosed has no gap.
    // ForceShow clears m_HasClosed for the next showing.
    const auto end = [this] {
        m_HasClosed = true;
        OnClose(this);
        m_IsClosing = false;
    };
    Hide(end, muteSe);
}

void PopupBase::SetBackKeyEvent(Callback<> handler) {
    OnBackKeyEvent.Set(this, [handler = std::move(handler)] { handler(); });
}

void PopupBase::PushBackKey() {
    // A handler that has been set replaces the search for the button.
    if (OnBackKeyEvent.IsHeard()) return OnBackKeyEvent();
    for (const Ref<Button>& button : GetSceneObject()->GetComponents<Button>(Search::Below))
        if (button->GetSceneObject()->Name() == "Close") return button->Click();
}

// Disables all visible buttons. Hidden ones are left alone: they may be templates of rows, whose copies would stay
// disabled for ever.
void PopupBase::Pause() {
    // Starts afresh if the dialog is paused already. This also stops the timer of an earlier Rest,
    // which would otherwise end the new pause too soon.
    GiveBackButtons();
    for (const Ref<Button>& button : GetSceneObject()->GetComponents<Button>(Search::Below)) {
        // A button that the dialog itself has disabled isn't remembered, so Resume won't enable it
        // by mistake.
        if (!button->IsEnabled()) continue;
        button->SetEnabled(false);
        m_Paused.Add(button);
    }
}

// Enables the buttons again, unless the dialog is closing. In that case, the next opening does it.
void PopupBase::Resume() {
    if (m_Holds == 0 && !m_IsHiding) GiveBackButtons();
}

void PopupBase::GiveBackButtons() {
    m_ResumeLater.Kill();
    for (const Ref<Button>& button : std::exchange(m_Paused, {}))
        if (button) button->SetEnabled(true);
}

void PopupBase::ResumeSoon() {
    // Only the latest timer counts. It uses real time, so the buttons also come back while the
    // game's clock stands still.
    m_ResumeLater.Kill();
    m_ResumeLater = CallAfter(
        this, SecondsBeforeTaps, [this] { Resume(); }, Clock::Real);
}

void PopupBase::Rest() {
    DoubleTap::HasNewMeaning();
    // A pause with a running timer is one of our own and is prolonged: after taps at 0 and 0.2
    // seconds, the buttons return at 0.5.
    if (!m_Paused.IsEmpty() && !m_ResumeLater.IsRunning()) return; // paused by a caller who will also resume it
    Pause();
    ResumeSoon();
}

PopupBase::Hold::Hold(const Ref<PopupBase>& popup) : m_Popup(popup) {
    // Holds can overlap. The count keeps Resume from doing anything until the last one is gone,
    // even if a timer or another caller asks for it.
    ++popup->m_Holds;
    popup->Pause();
}

PopupBase::Hold::~Hold() {
    if (m_Popup && --m_Popup->m_Holds == 0) m_Popup->Resume();
}

template <class Job>
Job PopupBase::OrClose(Job job) {
    try {
        co_await job;
    } catch (...) {
        // Closes without the sound, and passes the error on to whoever waits for the job.
        Close(true);
        throw;
    }
}
// The template is defined in this file, so other files can use it only with the two types
// instantiated here.
template Task<> PopupBase::OrClose(Task<> job);
template Routine PopupBase::OrClose(Routine job);

void PopupBase::SetOpenDelay(float seconds) {
    // Move reads the delay when the dialog opens; an animation that is already running has to be
    // restarted to get it.
    m_OpenDelay = seconds;
    if (m_Tween.IsRunning()) m_Tween.Restart(seconds);
}

Vector3 PopupBase::GetIfPopupBaseScale(Ref<SceneObject> object) {
    const Ref<PopupBase> popup = object ? object->GetComponent<PopupBase>(Search::Above, true) : nullptr;
    return popup ? popup->GetTransform()->LocalScale() : Vector3::One;
}

void PopupBase::Initialize(const Text& id) {
    m_Address = id;
    IsSortBlackFilterOnClose = true;
    // Decides whether the animator keeps its state; OnEnable then plays the start state.
    for (const AnimatorStart& start : AnimatorInitParams) start.Of->SetKeepsState(start.KeepsState);
}

// Removes the handlers of the previous showing. Without this, those added with Append would pile
// up in a reused dialog.
void PopupBase::EventInitialize() { OnOK = OnCancel = OnHide = OnClose = OnActive = OnOpen = OnOpend = nullptr; }

// Scales the dialog, which is designed for a window 1080 high. In a lower window it shrinks. In portrait windows, where
// everything is small, it grows as far as the width allows.
void PopupBase::ScaleFit() {
    constexpr float Drawn = 1080, Upright = 1440, Share = 0.88f;
    const Vector2 window = ScreenUtil::GetLogicScreenSize();
    const Ref<RectTransform> rect = GetSceneObject()->GetRect();
    // For dialogs as large as the window, the width of the panel counts.
    const Ref<Transform> panel =
        rect && rect->AnchorMin() != rect->AnchorMax() ? GetTransform()->Find("Panel") : nullptr;
    const float width = panel ? panel->AsRect()->Size().x : rect ? rect->Size().x : 0;
    // An unknown width gives 1, so the dialog doesn't grow.
    const float widest = width > 0 ? window.x * Share / width : 1;
    // In a portrait window of 1080 x 1920, a panel 800 wide could grow by 1920 / 1440 = 1.33, but
    // the width allows only 1080 * 0.88 / 800 = 1.19. The result is never below 1 here; shrinking
    // is left to the next line.
    const float scale = std::max(1.0f, std::min(window.y / Upright, widest));
    // A window 720 high limits the factor to 720 / 1080 = 0.67, before the device's own factor.
    m_Scale = GameUtil::DeviceFitScale() * std::min(scale, window.y / Drawn);
    if (!rect) return;
    // Remembers the template's position only once. Later calls scale that position again, not one
    // that has been scaled already.
    if (!m_Place.HasValue()) m_Place = rect->AnchoredPosition();
    rect->SetAnchoredPosition(m_Place.Value() * m_Scale);
    if (const Ref<TallDialog> tall = GetSceneObject()->GetComponent<TallDialog>())
        tall->Fit(window.y > window.x ? window.y / m_Scale : 0);
}

void PopupBase::FitAnew() {
    ScaleFit();
    // A hidden dialog needs no scale now, because Move sets it at the next opening.
    if (m_IsShowing) GetTransform()->SetLocalScale({m_Scale, m_Scale, m_Scale});
}

// Moves the dialog up, if its ribbon or cat would otherwise collide with that of the dialog below.
void PopupBase::CoverTitle(const PopupBase& below) {
    constexpr float Height = 260;
    // Anchors that differ mean that the dialog stretches with its parent, as in ScaleFit.
    const auto isWhole = [](const PopupBase& popup) {
        const Ref<RectTransform> rect = popup.GetSceneObject()->GetRect();
        return rect->AnchorMin() != rect->AnchorMax();
    };
    const auto find = [](const PopupBase& popup) -> Ref<Transform> {
        for (const char* place : {"Panel/TitleBoard", "Frame/TitleBoard", "Frame/Panel/TitleBoard"})
            if (const Ref<Transform> title = popup.GetTransform()->Find(place))
                if (title->GetSceneObject()->IsActive()) return title;
        return {};
    };
    // Climbs from the title to the dialog, applying each parent's scale and position. A title at
    // 200 in a panel at 50 with scale 0.5 is at 200 * 0.5 + 50 = 150. The dialog's own scale comes
    // from m_Scale, because that of its transform changes during the animation.
    const auto heightOf = [](const PopupBase& popup, Ref<Transform> part) {
        float inside = 0;
        for (; part != popup.GetTransform(); part = part->Parent())
            inside = inside * part->LocalScale().y + part->LocalPosition().y;
        return popup.GetTransform()->AsRect()->AnchoredPosition().y + inside * popup.m_Scale;
    };
    const Ref<Transform> mine = find(*this), other = find(below);
    // Drop and Slide would lose the shift anyway, as Move puts them back at their template
    // position.
    if (TweenType != PopupTween::Scale || !mine || !other) return;
    if (isWhole(*this) && !GetTransform()->Find("Panel/TitleBoard")) return; // full-screen dialogs aren't moved
    // The title of a full-screen dialog is far above, unless it has a cat on top.
    if (isWhole(below) && other->Parent()->Name() == "Frame" && !other->Find("Cat")) return;
    const float missing = heightOf(below, other) - heightOf(*this, mine);
    const Ref<RectTransform> place = GetTransform()->AsRect();
    // If the lower title is at 400 and this one at 330, the dialog moves up by 70, and both are
    // level. Nothing happens if this title is already as high, or if the gap is 260 scaled units
    // or more.
    if (missing > 0 && missing < Height * m_Scale)
        place->SetAnchoredPosition(place->AnchoredPosition() + Vector2(0, missing));
}

void PopupBase::ForceShow() {
    m_IsShowing = true;
    m_HasClosed = false;
    GetSceneObject()->SetActive(true);
}

void PopupBase::OnEnable() {
    for (const AnimatorStart& start : AnimatorInitParams) start.Of->Play(start.State, 0, 0);
}

void PopupBase::Play(int32_t sound, int32_t priority) const {
    try {
        SoundManager::Instance()->Play(sound, {.Port = Define::Common::Port::SE3, .Priority = priority});
    } catch (...) {
        LogLost(m_Address, "sound");
    }
}

Tween PopupBase::BeginMoving(bool isOpening) {
    try {
        return Move(isOpening);
    } catch (...) {
        LogLost(m_Address, "animation");
        if (isOpening) GetTransform()->SetLocalScale({m_Scale, m_Scale, m_Scale}); // it was 0 after the last closing
        // With an empty tween, FinishMoving carries out the remaining steps at once, so the dialog
        // still opens or closes fully.
        return {};
    }
}

// Tells the renderer whether the dialog hides everything behind it, which is not the case while it moves.
void PopupBase::CoverScreen(bool covers) const {
    if (const Ref<ScreenCover> cover = GetSceneObject()->GetComponent<ScreenCover>(Search::Below, true))
        cover->SetEnabled(covers);
}

void PopupBase::Open(bool autoLock, bool muteSe) {
    if (!muteSe && (SEType == PopupSounds::All || SEType == PopupSounds::OpenOnly)) Play(OpenSound, 10);
    CoverScreen(false);
    ForceShow();
    // The buttons are disabled before the OnOpen handlers run and before anything moves.
    if (autoLock) Pause();
    OnOpen(this);
    CompleteTweens(GetTransform()); // ends the animation if the dialog was being hidden
    FinishMoving(BeginMoving(true), [this, autoLock] {
        CoverScreen(true);
        // The pause outlasts the animation a little, so the second half of a double tap doesn't
        // press a button that has just appeared.
        if (autoLock) ResumeSoon();
        OnOpend(this);
    });
}

void PopupBase::Hide(std::function<void()> callback, bool muteSe) {
    if (!muteSe && (SEType == PopupSounds::All || SEType == PopupSounds::CloseOnly)) Play(CloseSound, 9);
    // The finishing steps of an opening turn the screen cover on and may start the timer for the
    // buttons. Pause and CoverScreen below revert both, so they have to come later.
    CompleteTweens(GetTransform());
    StopRoutines();
    Pause();
    // From here until the end of the animation, Resume leaves the buttons disabled.
    m_IsHiding = true;
    CoverScreen(false);
    FinishMoving(BeginMoving(false), [this, callback = std::move(callback)] {
        m_IsHiding = false;
        // For Close, this callback calls OnClose, so it comes before the object is deactivated and
        // before OnHide.
        if (callback) callback();
        const bool wasShowing = std::exchange(m_IsShowing, false);
        GetSceneObject()->SetActive(false);
        // OnHide is left out if the dialog wasn't showing.
        if (wasShowing) OnHide(this);
    });
}

void PopupBase::FinishMoving(Tween tween, std::function<void()> finish) {
    m_IsMoving = true;
    const auto end = [this, finish = std::move(finish)] {
        m_IsMoving = false;
        finish();
    };
    // Without an animation, everything happens before this method returns, so Close may already
    // have called OnClose when its caller continues.
    if (!tween) {
        end();
        return;
    }
    const bool standsStill = Time::Scale() == 0; // in a paused stage, the game's clock would never end the animation
    // The id is what CompleteTweens uses in Open and Hide to find this animation.
    m_Tween = tween.SetClock(IsRealTime || standsStill ? Clock::Real : Clock::Game)
                  .SetId(GetTransform())
                  .OnComplete(this, end);
}

Tween PopupBase::Move(bool isOpening) {
    const Ref<Transform> place = GetTransform();
    const Vector3 full = {m_Scale, m_Scale, m_Scale};
    const Ref<CanvasGroup> group = GetSceneObject()->GetComponent<CanvasGroup>();
    Tween tween;
    if (isOpening) {
        // Closing may have left the scale at 0. Scale sets its own starting value below.
        if (TweenType != PopupTween::Scale) place->SetLocalScale(full);
        const bool flies = TweenType == PopupTween::Drop || TweenType == PopupTween::Slide;
        // The last closing left the dialog outside the window, at 3000 or -2000. It must be put
        // back before its position is read as the target of the animation.
        if (flies && m_Place.HasValue()) place->AsRect()->SetAnchoredPosition(m_Place.Value() * m_Scale);
        const Vector3 own = place->LocalPosition();
        switch (TweenType) {
            case PopupTween::Scale:
                place->SetLocalScale({0.001f, 0.001f, 1});
                tween = TweenScale(place, m_Scale, 0.1f).SetEase(Ease::OutExpo);
                break;
            case PopupTween::Drop:
                place->SetLocalPosition({own.x, 2000, 0});
                tween = TweenLocalY(place, own.y, 0.5f).SetEase(Ease::OutBack);
                break;
            case PopupTween::Slide:
                place->SetLocalPosition({2000, own.y, 0});
                tween = TweenLocalX(place, own.x, 0.5f).SetEase(Ease::OutQuint);
                break;
            case PopupTween::Fade:
                // Without a CanvasGroup there is nothing to fade, and the dialog appears at once.
                if (!group) break;
                group->SetAlpha(0);
                tween = TweenAlpha(group, 1, 0.25f).SetEase(Ease::Linear);
                break;
            default: break;
        }
        return tween.SetDelay(m_OpenDelay);
    }
    // Immediate vanishes by its scale; None changes nothing here and disappears when Hide
    // deactivates the object.
    if (TweenType == PopupTween::Immediate) place->SetLocalScale({0, 0, 0});
    else if (TweenType != PopupTween::None) place->SetLocalScale(full);
    switch (TweenType) {
        case PopupTween::Scale: return TweenScale(place, 0, 0.1f).SetEase(Ease::Linear);
        case PopupTween::Drop: return TweenLocalY(place, 3000, 0.25f).SetEase(Ease::OutSine);
        case PopupTween::Slide: return TweenLocalX(place, -2000, 0.5f).SetEase(Ease::InQuint);
        case PopupTween::Fade:
            if (!group) return {};
            group->SetAlpha(1);
            return TweenAlpha(group, 0, 0.25f).SetEase(Ease::Linear);
        default: return {};
    }
}
