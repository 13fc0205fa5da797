/*
 * Puts the game's rules for presses and clicks on top of Button. Three things hold a button back:
 * the ids in m_Locks, the time of the last click, which all buttons share, and a pause that
 * disables it until m_PausedUntil. A press locks the other usable buttons, found through s_All,
 * until the finger has lifted. A click that passes the checks gives its feedback, runs the
 * handlers of Button and then locks its own button for CoolTime.
 */
#include "ui/buttons/TavroButton.h"

#include "app/states/GameStateManager.h"
#include "assets/SoundManager.h"
#include "core/device/ScreenUtil.h"
#include "engine/draw/Camera.h"
#include "engine/frame/Time.h"
#include "engine/input/Input.h"
#include "engine/objects/RectTransform.h"
#include "engine/tween/TransformTweens.h"
#include "engine/tween/Tweens.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/PointerEvent.h"
#include "ui/buttons/DoubleTap.h"
#include "ui/dialogs/GrayFilter.h"
#include "ui/dialogs/UiHooks.h"

COMPONENT(TavroButton, BASE(Button), FIELD(clickSe), FIELD(usePunchAction), FIELD(isCircle), FIELD(Function),
          FIELD(IsActiveFunctionRelease), FIELD(OnActivationExtend));

namespace {

// The order must follow Se: PopupOpen is 3, so it plays 1282.
constexpr int32_t Sounds[] = {0, 1278, 1279, 1282, 1280, 1278, 1316, 1290}; // by Se
// Id of the locks that a finger on another button sets.
constexpr uint32_t FingerLock = 0;
constexpr double SecondsAfterFinger = 0.1;

Static<List<Ref<TavroButton>>> s_All;
Static<double> s_LastClick{-1};

// A negative lastClick means that nothing has been clicked yet. With a coolTime of 0.2, clicks at
// 5.0 and 5.15 are near each other, and clicks at 5.0 and 5.3 aren't.
bool IsNear(double lastClick, double click, float coolTime) {
    return lastClick >= 0 && static_cast<float>(click - lastClick) < coolTime;
}

Task<> UnlockAfterFinger(int finger, List<Ref<TavroButton>> buttons) {
    co_await Seconds(0);
    co_await Until([finger] {
        const Touch* touch = Input::FindTouch(finger);
        // A touch that can't be found any more counts as lifted.
        return !touch || !touch->IsDown();
    });
    co_await RealSeconds(SecondsAfterFinger);
    for (const Ref<TavroButton>& button : buttons)
        if (button) button->UnLock(FingerLock);
}

// Removes the lock that OnPointerClick sets under the button's own id, which is kept apart from
// FingerLock.
Task<> UnlockAfter(Ref<TavroButton> button, float seconds) {
    co_await RealSeconds(seconds);
    button->UnLock(button.Id());
}

} // namespace

void TavroButton::OnStart() { m_BasicScale = GetTransform()->LocalScale(); }

void TavroButton::OnEnable() {
    Button::OnEnable();
    // A lock from the button's own last click may be left over from before it was disabled.
    UnLock(Id());
    s_All.Add(this);
    if (Function != 0) UiHooks::SetObjectToDictionary(Function, this);
    // A pause runs on while the object is disabled. One of 3 seconds, with the object enabled
    // again after 1, goes on for 2; one that has run out meanwhile ends here without an animation.
    if (m_PausedUntil > Time::Seconds()) StartRoutine(EndPause(static_cast<float>(m_PausedUntil - Time::Seconds())));
    else if (std::exchange(m_PausedUntil, 0) > 0) SetInteractable(true, false);
}

void TavroButton::OnDisable() {
    Button::OnDisable();
    s_All.Remove(this);
    // The bounce may have been cut off halfway. A zero scale means that OnStart hasn't stored one
    // yet.
    if (m_BasicScale != Vector3::Zero) GetTransform()->SetLocalScale(m_BasicScale);
}

bool TavroButton::IsResting() const {
    // Makes the same tests as OnPointerClick, but for the present time and the button's own
    // position instead of those of an event.
    if (IsLock() || IsNear(s_LastClick, Time::UnscaledSeconds(), CoolTime)) return true;
    const Ref<Canvas> canvas = CoolTime > 0 ? GetSceneObject()->GetComponent<Canvas>(Search::Above) : nullptr;
    return canvas && DoubleTap::IsSecondHalf(canvas->ToScreen(GetTransform()->Position()), this);
}

void TavroButton::Lock(uint32_t id) {
    // An id is held once, so a single UnLock undoes repeated calls with the same id.
    if (!m_Locks.Contains(id)) m_Locks.Add(id);
}

void TavroButton::OnPointerDown(PointerEvent& event) {
    if (GameStateManager::IsExist() && GameStateManager::Instance()->IsBusy()) return;
    Button::OnPointerDown(event);
    if (!CanInteract()) return;
    PointerDownProcess(event);
    List<Ref<TavroButton>> others;
    for (const Ref<TavroButton>& button : s_All) {
        if (!button || button == this || !button->CanInteract()) continue;
        button->Lock(FingerLock);
        others.Add(button);
    }
    if (!others.IsEmpty()) StartProcessTask(UnlockAfterFinger(event.Finger, others));
}

void TavroButton::OnPointerUp(PointerEvent& event) {
    Button::OnPointerUp(event);
    PointerUpProcess(event);
}

void TavroButton::OnPointerClick(PointerEvent& event) {
    if (IsLock() || IsNear(s_LastClick, event.ClickTime, CoolTime)) return;
    if (CoolTime > 0 && DoubleTap::IsSecondHalf(event.Position, this)) return;
    // Set before the handlers run, and also when the button is disabled, so that such a click
    // blocks the next one too.
    s_LastClick = event.ClickTime;
    DoubleTap::Begin(event.Position, this);
    const bool isUsed = CanInteract();
    if (isUsed) {
        PlaySe();
        if (usePunchAction && CanClickAction) Punch();
    }
    // The handlers may destroy or hide the button, so the rest runs only if it is still there and
    // active.
    const Ref<TavroButton> self = this;
    Button::OnPointerClick(event);
    if (!self || !GetSceneObject()->IsActiveInHierarchy()) return;
    PointerClickProcess(event);
    if (CoolTime <= 0) return;
    Lock(Id());
    StartTask(this, UnlockAfter(this, CoolTime));
}

void TavroButton::PlaySe() const {
    if (clickSe == Se::None) return;
    SoundManager::Instance()->Play(Sounds[static_cast<int>(clickSe)],
                                   {.Port = Define::Common::Port::SE3, .Priority = 50});
}

void TavroButton::Punch() {
    const Ref<Transform> place = GetTransform();
    // An earlier bounce would write the same scale as the new one.
    KillTweens(place);
    place->SetLocalScale({m_BasicScale.x * 1.3f, m_BasicScale.y * 1.3f, 1});
    TweenScale(place, m_BasicScale, 0.4f).SetEase(Ease::OutBounce).SetClock(Clock::Real).OnComplete(this, [this] {
        m_OnPunched.Next();
    });
}

bool TavroButton::IsRaycastLocationValid(Vector2 screenPoint, Ref<Camera> eventCamera) const {
    if (!isCircle || !eventCamera) return true;
    constexpr float ScreenHeight = 960;
    const Vector3 center = eventCamera->WorldToScreen(GetTransform()->Position());
    // On a screen 1920 high the scale is 2, so a circle 100 units wide accepts points less than
    // 100 pixels from its centre.
    const float scale = static_cast<float>(ScreenUtil::GetScreenSize().Height) / ScreenHeight;
    return (screenPoint - Vector2(center.x, center.y)).Length() < GetTransform()->AsRect()->SizeDelta().x * scale / 2;
}

// Enables or disables the button. A grey filter covers the button and its children while it is disabled.
void TavroButton::SetInteractable(bool _flag, bool isUseColorAnim) {
    if (Interactable() != _flag) {
        StateColors colors = Colors();
        colors.Disabled = colors.Normal; // the filter shows it instead of the colour
        SetColors(colors);
        Button::SetInteractable(_flag);
        if (!m_GrayFilter) m_GrayFilter = MakeGrayFilter(GetSceneObject());
        if (m_GrayFilter) ShowGrayFilter(m_GrayFilter, !_flag, isUseColorAnim ? colors.FadeSeconds : 0);
    }
    // Runs even if the flag hasn't changed, so a handler can get the same state twice.
    OnActivationExtend(_flag);
}

void TavroButton::SetActivation(bool isReleased) {
    IsActiveFunctionRelease = isReleased;
    SetInteractable(isReleased, true);
}

void TavroButton::PauseFunction(float time) {
    SetInteractable(false, true);
    m_PausedUntil = Time::Seconds() + time;
    StartRoutine(EndPause(time));
}

// Each pause starts its own routine. With pauses of 1 second at 0.0 and 0.5, the first wakes at
// 1.0, finds 1.5 in m_PausedUntil and leaves the button to the second.
Routine TavroButton::EndPause(float time) {
    co_await Seconds(time);
    if (Time::Seconds() < m_PausedUntil) co_return; // a later pause is still running
    m_PausedUntil = 0;
    SetInteractable(true, true);
}
