#pragma once

#include "core/Prelude.h"
#include "engine/async/Routine.h"
#include "engine/async/Subject.h"
#include "engine/ui/Button.h"
#include "engine/values/Vector3.h"

namespace engine {
class Image;
}

// The button of the whole game. One click holds back all others for a moment, and so does a finger that rests on
// another button; it sounds, jumps, and turns grey when it can't be used:
//     {"Like": "PopupButton", "Name": "OK", "TavroButton": {"clickSe": "PopupOpen"}}
class TavroButton : public Button {
public:
    ENUM(Se, int32_t, None, ButtonTap, CanselTap, PopupOpen, Select, GameStart, MainTitleTap, GoodBadTap);

    bool IsLock() const { return !m_Locks.IsEmpty(); }
    bool IsResting() const override;
    void Lock(uint32_t id);
    void UnLock(uint32_t id) { m_Locks.Remove(id); }

    void SetInteractable(bool _flag, bool isUseColorAnim);
    // What the register of features calls for a button with a function.
    virtual void SetActivation(bool isReleased);
    // For a time.
    void PauseFunction(float time);
    // Whether clicks have to keep their distance from each other.
    void setCoolTime(bool has) { CoolTime = has ? DefaultCoolTime : 0; }
    void PlaySe() const;

    Observable<> OnCompletePunchAction() const { return m_OnPunched; }
    UiEvent<bool> OnActivationExtend; // hears each time whether it can be used
    bool CanClickAction = true;       // clicks make it jump

    void OnStart() override;
    void OnEnable() override;
    void OnDisable() override;
    void OnPointerDown(PointerEvent& event) override;
    void OnPointerUp(PointerEvent& event) override;
    void OnPointerClick(PointerEvent& event) override;
    bool IsRaycastLocationValid(Vector2 screenPoint, Ref<Camera> eventCamera) const override;
    float LeastSide() const override { return 100; } // a fingertip, where a window is held in the hand

protected:
    // After a press that was accepted, each release, and a click that was accepted.
    virtual void PointerDownProcess(PointerEvent& /*event*/) {}
    virtual void PointerUpProcess(PointerEvent& /*event*/) {}
    virtual void PointerClickProcess(PointerEvent& /*event*/) {}

    // It can be used, and the player has its feature.
    bool CanAct() const { return Interactable() && (Function == 0 || IsActiveFunctionRelease); }

    Se clickSe = Se::ButtonTap;
    bool usePunchAction = true;
    bool isCircle = false;
    int32_t Function = 0; // the feature that it belongs to, which the player may not have yet
    bool IsActiveFunctionRelease = false;

    static constexpr float DefaultCoolTime = 0.2f;
    float CoolTime = DefaultCoolTime;

private:
    void InstantClearState() override {}
    void Punch();
    Routine EndPause(float time);

    List<uint32_t> m_Locks; // ids of those who hold it back
    Vector3 m_BasicScale = Vector3::Zero;
    Ref<Image> m_GrayFilter;
    double m_PausedUntil = 0;
    Subject<> m_OnPunched;

    DESCRIBED(TavroButton);
};
