/*
 * Shows the combos of a chain on a dial whose number and pointer run after the real count.
 * ShowNNRComboGauge starts a chain, SetComboNum sets the goal, and OnUpdate moves the display
 * towards it. HideNNRComboGauge changes to HideWait: a miss leaves at once, a hit when the display
 * has caught up. Leave then plays the way out, and Finish switches the object off and calls the
 * stored callback. Finish acts only in HideWait, so each hiding ends once, whichever way it comes
 * about.
 */
#include "puzzle/hud/NNRComboGauge.h"

#include "assets/AddressableKeyEnum.h"
#include "assets/LocalizeManager.h"
#include "assets/SoundManager.h"
#include "core/StringUtils.h"
#include "design/puzzle/PuzzleStageData.h"
#include "engine/anim/Animator.h"
#include "engine/frame/Time.h"
#include "engine/objects/Instantiate.h"
#include "engine/objects/Transform.h"
#include "engine/tween/GraphicTweens.h"
#include "engine/tween/TransformTweens.h"
#include "engine/tween/Tweens.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Label.h"
#include "puzzle/PuzzleLog.h"
#include "session/StageContext.h"
#include "ui/effects/AnimationWait.h"

COMPONENT(NNRComboGauge, FIELD(m_BlockRolling10), FIELD(m_Rolling10ComboBase), FIELD(m_Rolling10EffectParent),
          FIELD(m_CanvasGroup), FIELD(m_Rolling10GaugeAnimator), FIELD(m_Rolling10ComboText),
          FIELD(m_Rolling10Selected), FIELD(m_Rolling10SelectedImage_Hit), FIELD(m_Rolling10SelectedImage_Miss));

namespace {

constexpr float ROLLING10_DIVIDE_ANGLE_UNIT = 36; // degrees; the dial has ten parts
constexpr int32_t LastNumbers = 5;                // counted before the target, and between two hits

// Enlarges the copy, fades it out and destroys it.
void BurstCopy(const Ref<SceneObject>& copy, float size, float swelling, float fading) {
    TweenScale(copy->GetTransform(), copy->GetTransform()->LocalScale() * size, swelling);
    for (const Ref<Graphic>& graphic : copy->GetComponents<Graphic>(Search::Below)) TweenAlpha(graphic, 0, fading);
    // Lives as long as the slower of the two tweens, so neither is cut off.
    Destroy(copy, std::max(swelling, fading));
}

} // namespace

void NNRComboGauge::ShowNNRComboGauge(bool istutorial) {
    if (m_State == State::Show) return;
    Finish(); // calls the pending callback now, rather than after the next chain
    m_State = State::Show;
    m_DisplayTime = 0;
    m_DisplayComboNum = 0;
    m_IsLeaving = false;
    ++GetPuzzleLog().zozorefultime_gauge_count;
    const Shared<PuzzleStageData> stage = GetStageContext().mPuzzleStageParData;
    // Falls back to 10 if there is no stage or its number isn't positive.
    m_StageDataComboNum = stage && stage->m_RireRireRushComboNum > 0 ? stage->m_RireRireRushComboNum : 10;
    GetSceneObject()->SetActive(true);
    if (m_BlockRolling10) m_BlockRolling10->SetActive(true);
    if (m_Rolling10GaugeAnimator) m_Rolling10GaugeAnimator->Play(istutorial ? "tutorial_on" : "on");
}

void NNRComboGauge::SetComboNum(int32_t combonum) {
    m_ComboNum = combonum;
    // A display of 0 marks a new chain, which starts five before the target. With a target of 10
    // and 7 combos it begins at 5 and counts 6, 7; with 3 combos CountUp sets it straight to 3.
    if (m_DisplayComboNum == 0) m_DisplayComboNum = m_StageDataComboNum - LastNumbers;
}

void NNRComboGauge::Display(bool enable) {
    if (m_CanvasGroup) m_CanvasGroup->SetAlpha(enable ? 1.0f : 0.0f);
}

bool NNRComboGauge::IsIdle() const {
    return GetSceneObject()->IsActiveInHierarchy() && m_Rolling10GaugeAnimator &&
           m_Rolling10GaugeAnimator->CurrentState().Is("idle");
}

void NNRComboGauge::OnUpdate() {
    const float seconds = Time::Delta();
    m_DisplayTime += seconds;
    // Goes on counting in HideWait, because a hit can't leave before the display reaches the real
    // number.
    if (m_State != State::Hide) CountUp(seconds);
    TurnPointer(seconds);
    // Shows the hit when the dial has reached the number.
    if (m_State == State::HideWait && m_IsHit && !m_IsLeaving && m_DisplayComboNum >= m_ComboNum) Leave();
}

void NNRComboGauge::CountUp(float seconds) {
    constexpr float Step = 0.2f;
    if (m_DisplayComboNum == m_ComboNum) {
        // No wait is left over, so the next combo appears without delay.
        m_WaitTime = 0;
        return;
    }
    if (m_DisplayComboNum > m_ComboNum) {
        m_WaitTime = 0;
        return UpdateCombo(m_ComboNum);
    }
    // From 7 to 10, the 8 comes with the next update, and 9 and 10 follow at steps of about 0.2
    // seconds.
    m_WaitTime -= seconds;
    if (m_WaitTime >= 0) return;
    m_WaitTime = Step;
    UpdateCombo(m_DisplayComboNum + 1);
}

void NNRComboGauge::UpdateCombo(int32_t combonum) {
    m_DisplayComboNum = combonum;
    // The angle isn't wrapped, so the pointer keeps its direction past a full turn: 12 combos give
    // -432 degrees, one turn and two parts.
    m_Rolling10TargetAngle = -ROLLING10_DIVIDE_ANGLE_UNIT * static_cast<float>(combonum);
    if (m_Rolling10ComboText)
        m_Rolling10ComboText->SetText(
            StringUtils::SafeFormat(LocalizeManager::GetWording("PUZZLE_HITVALUE"), combonum));
}

void NNRComboGauge::TurnPointer(float seconds) {
    const float left = m_Rolling10TargetAngle - m_Rolling10NowAngle;
    // Within half a part, 18 degrees, the pointer has entered the part of the number, and the
    // marks may change.
    if (std::abs(left) <= ROLLING10_DIVIDE_ANGLE_UNIT / 2 && m_Rolling10SelectedImage_Hit) {
        // Hits are the target and each fifth number after it: 10, 15, 20 for a target of 10, or
        // 12, 17, 22 for 12.
        const bool isHit = m_DisplayComboNum >= m_StageDataComboNum &&
                           m_DisplayComboNum % LastNumbers == m_StageDataComboNum % LastNumbers;
        // Must come before SetActive below: the mark being still off shows that this hit is new,
        // so it bursts once.
        if (isHit && !m_Rolling10SelectedImage_Hit->IsActive()) Burst(1.5f, 1);
        m_Rolling10SelectedImage_Hit->SetActive(isHit);
        if (m_Rolling10SelectedImage_Miss) m_Rolling10SelectedImage_Miss->SetActive(!isHit);
    }
    // Moves by a third of the remaining angle in each 1/60 second.
    const bool isThere = std::abs(left) < 1;
    // The power makes the motion independent of the frame rate: a frame of 1/30 second covers 5/9
    // of the angle, as much as two of 1/60. The approach alone wouldn't arrive, hence the jump
    // below one degree.
    m_Rolling10NowAngle =
        isThere ? m_Rolling10TargetAngle : m_Rolling10NowAngle + left * (1 - std::pow(2 / 3.0f, seconds * 60));
    if (!m_Rolling10Selected) return;
    const Ref<Transform> pointer = m_Rolling10Selected->GetTransform();
    const Vector3 angles = pointer->LocalEulerAngles();
    pointer->SetLocalEulerAngles({angles.x, angles.y, m_Rolling10NowAngle});
}

// Plays the burst of the hit mark, at the pointer's destination.
void NNRComboGauge::Burst(float size, float seconds) {
    if (!m_Rolling10SelectedImage_Hit || !m_Rolling10Selected || !m_Rolling10EffectParent) return;
    const Ref<Transform> pointer = m_Rolling10Selected->GetTransform();
    const Quaternion before = pointer->LocalRotation();
    // Turns the pointer to its goal just to read where the mark will be. The rotation is put back
    // within the same call, so this isn't seen on the screen.
    pointer->SetLocalEulerAngles({0, 0, m_Rolling10TargetAngle});
    const Ref<Transform> mark = m_Rolling10SelectedImage_Hit->GetTransform();
    const Ref<SceneObject> copy =
        Instantiate(m_Rolling10SelectedImage_Hit, m_Rolling10EffectParent->GetTransform(), false);
    copy->GetTransform()->SetPosition(mark->Position());
    copy->GetTransform()->SetRotation(mark->Rotation());
    pointer->SetLocalRotation(before);
    // TurnPointer makes the copy while the mark is still off, so the copy has to be switched on.
    copy->SetActive(true);
    BurstCopy(copy, size, seconds, 1);
}

void NNRComboGauge::HideNNRComboGauge(bool ismiss, const Callback<>& cb) {
    if (m_State != State::Show) return;
    m_State = State::HideWait;
    m_IsHit = !ismiss;
    m_Left = ismiss ? nullptr : cb;
    // An inactive gauge gets no updates that could lead to Leave, so it finishes now and a hit's
    // callback still runs.
    if (!GetSceneObject()->IsActiveInHierarchy()) return Finish();
    if (ismiss) Leave();
}

void NNRComboGauge::Leave() {
    constexpr float ShortestDisplay = 1.2f, Hitting = 0.5f;
    // Keeps OnUpdate from calling Leave again in each frame of the wait.
    m_IsLeaving = true;
    // A miss stays until the gauge has been up for 1.2 seconds: after 0.5 seconds it waits another
    // 0.7. A hit waits for its burst instead.
    float wait = std::max(ShortestDisplay - m_DisplayTime, 0.0f);
    if (m_IsHit) {
        wait = Hitting;
        SoundManager::Instance()->Play(AddressableKeyEnum::RC_SE_048);
        Burst(2, Hitting);
        if (m_Rolling10ComboBase && m_Rolling10EffectParent) {
            const Ref<SceneObject> plate =
                Instantiate(m_Rolling10ComboBase, m_Rolling10EffectParent->GetTransform(), false);
            plate->GetTransform()->SetPosition(m_Rolling10ComboBase->GetTransform()->Position());
            // The copied animator could otherwise write over the scale and alpha that the burst
            // changes.
            if (const Ref<Animator> animator = plate->GetComponent<Animator>()) animator->SetEnabled(false);
            BurstCopy(plate, 2, Hitting, Hitting);
        }
    }
    const auto off = [this] {
        // During the wait the gauge may have been finished by OnDisable, or shown again for a new
        // chain; then the old exit must not play.
        if (m_State != State::HideWait) return;
        AnimationWait::Play(m_BlockRolling10, m_IsHit ? "off_hit" : "off_miss", {}, {this, &NNRComboGauge::Finish});
    };
    CallAfter(this, wait, off, Clock::Real);
}

void NNRComboGauge::Finish() {
    if (m_State != State::HideWait) return;
    // Set before SetActive, which leads to OnDisable and so back into Finish; the check above then
    // ends that second call.
    m_State = State::Hide;
    m_DisplayComboNum = 0;
    m_WaitTime = m_Rolling10TargetAngle = m_Rolling10NowAngle = 0;
    GetSceneObject()->SetActive(false);
    // Emptied before the call, so the callback can show and hide the gauge again without its new
    // callback being lost.
    const Callback<> left = std::exchange(m_Left, {});
    left();
}

// The callback must be called even if the gauge is hidden from outside.
void NNRComboGauge::OnDisable() { Finish(); }
