#pragma once

#include "core/Prelude.h"
#include "engine/async/Routine.h"
#include "engine/async/Subject.h"
#include "engine/ui/Button.h"
#include "engine/values/Vector3.h"

namespace engine {
class Image;
}

// The standard button of the game. After a click, all buttons are blocked for a moment; while a finger rests on one,
// all others are. It plays a sound, bounces, and turns grey when it is disabled:
//     {"Like": "PopupButton", "Name": "OK", "TavroButton": {"clickSe": "PopupOpen"}}
class TavroButton : public Button {
public:
    ENUM(Se, int32_t, None, ButtonTap, CanselTap, PopupOpen, Select, GameStart, MainTitleTap, GoodBadTap);

    bool IsLock() const { return !m_Locks.IsEmpty(); }
    bool IsResting() const override;
    void Lock(uint32_t id);
    void UnLock(uint32_t id) { m_Locks.Remove(id); }

    void SetInteractable(bool _flag, bool isUseColorAnim);
    // Called when the player gets or loses the button's feature; see Function.
    virtual void SetActivation(bool isReleased);
    // Disables the button for this many seconds.
    void PauseFunction(float time);
    // Sets whether the button is blocked for a moment after a click.
    void setCoolTime(bool has) { CoolTime = has ? DefaultCoolTime : 0; }
    void PlaySe() const;

    Observable<> OnCompletePunchAction() const { return m_OnPunched; }
    UiEvent<bool> OnActivationExtend; // called with the new state whenever the button is enabled or disabled
    bool CanClickAction = true;       // if true, the button bounces when it is clicked

    void OnStart() override;
    void OnEnable() override;
    void OnDisable() override;
    void OnPointerDown(PointerEvent& event) override;
    void OnPointerUp(PointerEvent& event) override;
    void OnPointerClick(PointerEvent& event) override;
    bool IsRaycastLocationValid(Vector2 screenPoint, Ref<Camera> eventCamera) const override;
    float LeastSide() const override { return 100; } // about a fingertip on a handheld device

protected:
    // These are called after a press that was accepted, after each release, and after a click that was accepted.
    virtual void PointerDownProcess(PointerEvent& /*event*/) {}
    virtual void PointerUpProcess(PointerEvent& /*event*/) {}
    virtual void PointerClickProcess(PointerEvent& /*event*/) {}

    // Returns true if the button is enabled and the player has its feature.
    bool CanAct() const { return Interactable() && (Function == 0 || IsActiveFunctionRelease); }

    Se clickSe = Se::ButtonTap;
    bool usePunchAction = true;
    bool isCircle = false;
    // Number of the feature that the button belongs to, which the player may not have yet; 0 for none.
    int32_t Function = 0;
    bool IsActiveFunctionRelease = false;

    static constexpr float DefaultCoolTime = 0.2f;
    float CoolTime = DefaultCoolTime;

private:
    void InstantClearState() override {}
    void Punch();
    Routine EndPause(float time);

    List<uint32_t> m_Locks; // ids of the callers that have locked the button
    Vector3 m_BasicScale = Vector3::Zero;
    Ref<Image> m_GrayFilter;
    double m_PausedUntil = 0;
    Subject<> m_OnPunched;

    DESCRIBED(TavroButton);
};
