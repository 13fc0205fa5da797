#pragma once

#include "core/Prelude.h"
#include "engine/async/Callback.h"
#include "engine/describe/Enum.h"
#include "engine/objects/Component.h"

namespace engine {
class Animator;
class CanvasGroup;
class Label;
} // namespace engine

// Counts the combos of a chain on a dial, up to the number that starts the rush.
class NNRComboGauge : public Component {
public:
    ENUM(State, int32_t, Show, Hide, HideWait);

    void ShowNNRComboGauge(bool istutorial);
    // Hides the gauge at the end of the turn. After a hit, calls cb as soon as the gauge has gone; after a miss, or if
    // the gauge isn't shown, never.
    void HideNNRComboGauge(bool ismiss, const Callback<>& cb);
    void SetComboNum(int32_t combonum);
    void Display(bool enable); // makes the gauge invisible for a while, without changing its state

    bool IsShowing() const { return m_State == State::Show; }
    bool IsHide() const { return m_State == State::Hide; }
    bool IsIdle() const;
    const Ref<SceneObject>& GetComboGaugeBlock() const { return m_BlockRolling10; }

    void OnUpdate() override;
    void OnDisable() override;

private:
    void CountUp(float seconds);
    void UpdateCombo(int32_t combonum);
    void TurnPointer(float seconds);
    void Burst(float size, float seconds);
    void Leave();
    void Finish();

    Ref<SceneObject> m_BlockRolling10, m_Rolling10ComboBase, m_Rolling10EffectParent;
    Ref<CanvasGroup> m_CanvasGroup;
    Ref<Animator> m_Rolling10GaugeAnimator;
    Ref<Label> m_Rolling10ComboText;
    // The dial's pointer.
    Ref<SceneObject> m_Rolling10Selected, m_Rolling10SelectedImage_Hit, m_Rolling10SelectedImage_Miss;

    State m_State = State::Hide;
    int32_t m_ComboNum = 0, m_DisplayComboNum = 0, m_StageDataComboNum = 10;
    float m_WaitTime = 0, m_DisplayTime = 0;
    float m_Rolling10TargetAngle = 0, m_Rolling10NowAngle = 0;
    bool m_IsHit = false, m_IsLeaving = false;
    Callback<> m_Left;
    DESCRIBED(NNRComboGauge);
};
