/*
 * Shows the remaining moves in a label and animates their changes. UpdateMoveNum remembers the
 * last number in mOldMoveNum to tell gains from losses; -1 there means that no number is shown.
 * While MoveNumBonusAnim pulses, it owns the label's scale, and UpdateMoveNum then changes only
 * the text.
 */
#include "puzzle/hud/MoveCounter.h"

#include "assets/AddressableKeyEnum.h"
#include "assets/ResManager.h"
#include "engine/objects/Instantiate.h"
#include "engine/objects/Template.h"
#include "engine/text/Format.h"
#include "engine/tween/GraphicTweens.h"
#include "engine/tween/TransformTweens.h"
#include "engine/tween/Tweens.h"
#include "engine/ui/Label.h"
#include "ui/effects/AnimationWait.h"

COMPONENT(MoveCounter, FIELD(m_MoveLimit), FIELD(m_MovePlusEffect));
COMPONENT(Ef_Count, FIELD(m_RecoveryText));

// Keeps the original colour before a pulse can tint the label; MoveNumBonusAnim fades back to it.
void MoveCounter::OnAwake() { mMoveNumBaseColor = m_MoveLimit->GetColor(); }

Ref<SceneObject> MoveCounter::GetMoveNum() const { return m_MoveLimit->GetSceneObject(); }

void MoveCounter::UpdateMoveNum(int32_t num) {
    if (num == mOldMoveNum) return;
    const Ref<Transform> number = m_MoveLimit->GetTransform();
    const auto show = [this, num] { m_MoveLimit->SetText(ToText(num)); };
    // The exchange must stay on the left of &&: on the right it would be skipped for the first
    // number, which would then not be stored. From 5 to 8 is a gain, from 8 to 7 isn't, and from
    // -1 to 20 is just the first number.
    const bool isFirst = mOldMoveNum<0, isMore = num> std::exchange(mOldMoveNum, num) && !isFirst;
    if (m_IsPulsing) return show();
    // Also drops a swelling that hasn't written its number yet, which could otherwise replace the
    // newer one.
    KillTweens(number);
    number->SetLocalScale({1, 1, 1});
    if (!isMore) return show();
    constexpr float Half = 0.25f;
    const auto swollen = [number, show] {
        show();
        TweenScale(number, {1, 1, 1}, Half);
    };
    // A gain shows its number only at the peak, after a quarter of a second.
    TweenScale(number, {1.2f, 1.2f, 1}, Half).OnComplete(this, swollen);
}

void MoveCounter::ShowInfinity() {
    // The next number then counts as the first and appears without swelling.
    mOldMoveNum = -1;
    if (m_MoveLimit->GetText() != "∞") m_MoveLimit->SetText("∞");
}

void MoveCounter::PlayMovePlusAnimeEffect(const Callback<>& gain, const Callback<>& finished) {
    // Callers rely on both callbacks, so they run even without an effect, in the usual order.
    if (!m_MovePlusEffect) {
        gain();
        return finished();
    }
    m_MovePlusEffect->SetActive(true);
    const auto end = [this, finished] {
        m_MovePlusEffect->SetActive(false);
        finished();
    };
    AnimationWait::Play(m_MovePlusEffect, "Ef_MovePlus", gain, {this, end});
}

void MoveCounter::MakeEfCount(int32_t recovery) {
    const auto show = [this, recovery](const Shared<Template>& original) {
        const Ref<Transform> number = m_MoveLimit->GetTransform();
        const Ref<SceneObject> made = Instantiate(original->Root(), number->Parent(), false);
        made->GetTransform()->SetLocalPosition(number->LocalPosition());
        if (const Ref<Ef_Count> count = made->GetComponent<Ef_Count>()) count->Init(recovery);
        AnimationWait::Play(made, {}, {}, {made, [made] { Destroy(made); }});
    };
    ResManager::Instance()->AddressableLoadAsset<Template>(
        recovery < 0 ? AddressableKeyEnum::Ef_CountRed_template : AddressableKeyEnum::Ef_Count, {this, show},
        ResManager::CachePriority::Scene);
}

void MoveCounter::MoveNumBonusAnim(bool isOn) {
    constexpr Color Bonus(1, 0.92156863f, 0.015686275f);
    constexpr float Seconds = 0.25f;
    m_IsPulsing = isOn;
    const Ref<Transform> number = m_MoveLimit->GetTransform();
    KillTweens(number);
    KillTweens(m_MoveLimit);
    if (mOldMoveNum >= 0) m_MoveLimit->SetText(ToText(mOldMoveNum)); // the new number may not have been shown yet
    if (isOn) {
        number->SetLocalScale({1, 1, 1});
        // Repeats without end, until the next call kills it.
        TweenScale(number, {1.3f, 1.3f, 1}, Seconds).SetLoops(-1, Loops::YoYo);
    } else {
        TweenScale(number, {1, 1, 1}, Seconds);
    }
    TweenColor(m_MoveLimit, isOn ? Bonus : mMoveNumBaseColor, Seconds);
}

void Ef_Count::Init(int32_t recovery) {
    m_RecoveryText->GetSceneObject()->SetActive(recovery != 0);
    // A loss brings its minus sign from ToText, so only gains need a sign here.
    m_RecoveryText->SetText((recovery > 0 ? "+" : "") + ToText(recovery));
}
