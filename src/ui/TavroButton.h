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
// another button; it sounds, jumps, and turns grey when it can't be used.
class TavroButton : public Button {
public:
    ENUM(Se, int32_t, None, ButtonTap, CanselTap, PopupOpen, Select, GameStart, MainTitleTap, GoodBadTap);

    bool IsLock() const { return !m_Locks.IsEmpty(); }
    void Lock(uint32_t id);
    void UnLock(uint32_t id) { m_Locks.Remove(id); }

    void SetInteractable(bool _flag, bool isUseColorAnim);
    // For a time.
    void PauseFunction(float time);
    // Whether clicks have to keep their distance from each other.
    void setCoolTime(bool has) { CoolTime = has ? DefaultCoolTime : 0; }
    void PlaySe() const;

    Observable<> OnCompletePunchAction() const { return m_OnPunched; }

    void OnStart() override;
    void OnEnable() override;
    void OnDisable() override;
    void OnPointerDown(PointerEvent& event) override;
    void OnPointerClick(PointerEvent& event) override;
    bool IsRaycastLocationValid(Vector2 screenPoint, Ref<Camera> eventCamera) const override;

protected:
    Se clickSe = Se::ButtonTap;
    bool usePunchAction = true;
    bool isCircle = false;

private:
    static constexpr float DefaultCoolTime = 0.2f;

    void InstantClearState() override {}
    void Punch();
    Ref<Image> GetGrayFilter();
    Routine EndPause(float time);

    float CoolTime = DefaultCoolTime;
    List<uint32_t> m_Locks; // ids of those who hold it back
    Vector3 m_BasicScale = Vector3::Zero;
    Ref<Image> m_GrayFilter;
    double m_PausedUntil = 0;
    Subject<> m_OnPunched;

    DESCRIBED(TavroButton);
};
