/*
 * Draws one ruin's marker on the map and keeps it over a fixed place in the world. Initialize
 * supplies the sprites, camera and maximum that the other methods read, so it has to come first.
 * SetState picks the look, while the gauge follows m_Shown: SetHpGauge sets it at once, and
 * HpGaugeUpdate starts the Fill routine that raises it in steps.
 */
#include "events/search/SearchEventRuins.h"

#include "assets/AddressableKeyEnum.h"
#include "assets/SoundManager.h"
#include "engine/async/Wait.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Sprite.h"
#include "engine/frame/Time.h"
#include "engine/text/Format.h"
#include "engine/tween/TransformTweens.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "ui/buttons/TavroButton.h"

COMPONENT(SearchEventRuins, FIELD(Button), FIELD(Group), FIELD(Disc), FIELD(Icon), FIELD(HpGaugeFillImage),
          FIELD(HpText), FIELD(CompleteText), FIELD(DamageText), FIELD(HpPlate), FIELD(LockImage), FIELD(Check),
          FIELD(Open), FIELD(Found), FIELD(Locked));

void SearchEventRuins::Initialize(int32_t id, int32_t maxHp, const Shared<Sprite>& icon, const Shared<Sprite>& awake,
                                  const Ref<Camera>& view, Vector3 worldPosition,
                                  std::function<void(int32_t)> onClick) {
    m_Id = id;
    // At least 1, because ShowGauge divides by it.
    m_Most = std::max(maxHp, 1);
    m_View = view;
    m_Place = worldPosition;
    m_Asleep = icon;
    m_Awake = awake;
    DamageText->SetText("");
    Button->OnClick.Set(this, [id, onClick = std::move(onClick)] { onClick(id); });
}

void SearchEventRuins::SetState(State state) {
    m_State = state;
    // Complete and Completed share the found disc and the awake icon; the check and the text
    // appear with Completed alone.
    const bool isLocked = state == State::Unopned, isDone = state == State::Complete || state == State::Completed;
    Disc->SetSprite(isLocked ? Locked : isDone ? Found : Open);
    HpGaugeFillImage->GetSceneObject()->SetActive(state == State::Opend);
    HpPlate->SetActive(state == State::Opend);
    LockImage->SetActive(isLocked);
    Check->SetActive(state == State::Completed);
    CompleteText->SetActive(state == State::Completed);
    Icon->SetSprite(isDone ? m_Awake : m_Asleep);
    Icon->SetColor(isLocked ? Color(1, 1, 1, 0.55f) : Color::White);
}

void SearchEventRuins::ShowGauge() {
    constexpr float Least = 0.01f;
    const float share = static_cast<float>(m_Shown) / static_cast<float>(m_Most);
    // Small progress stays visible: 2 of 1000 would be 0.002 and is drawn as 0.01. Zero stays
    // empty.
    HpGaugeFillImage->SetFillAmount(m_Shown > 0 ? std::max(share, Least) : 0);
    HpText->SetText(Format("{0}/{1}", m_Shown, m_Most));
}

void SearchEventRuins::SetHpGauge(int32_t damage) {
    m_Filling.Stop();
    m_Shown = std::min(damage, m_Most);
    DamageText->SetText("");
    ShowGauge();
}

bool SearchEventRuins::HpGaugeUpdate(int32_t damage, int32_t rate, float delay) {
    const int32_t after = std::min(damage, m_Most);
    // A stopped fill leaves m_Shown where it got to, and the next one goes on from there. With 40
    // shown of 100, a damage of 130 is cut to 100 and reads +60.
    m_Filling.Stop();
    DamageText->SetText(after > m_Shown ? Format("+{0}", after - m_Shown) : Text());
    if (after <= m_Shown) return false;
    m_Filling = StartRoutine(Fill(after, rate, delay));
    return true;
}

int32_t SearchEventRuins::Step(int32_t gap, int32_t rate) {
    // Large gaps close faster, and the minimum prevents overshooting: at rate 2 a gap of 400 moves
    // by 6, a gap of 1 by 1. The rate must be positive, or Fill would never end.
    return std::min(gap, rate * (gap > 500 ? 5 : gap > 300 ? 3 : gap > 100 ? 2 : 1));
}

Routine SearchEventRuins::Fill(int32_t after, int32_t rate, float delay) {
    constexpr float Shows = 1;
    co_await Seconds(delay);
    SoundManager::Instance()->Play(AddressableKeyEnum::RC_SE_167, {.Priority = 127});
    TweenPunchScale(GetTransform(), GetTransform()->LocalScale() * 0.12f, 0.35f, 6);
    constexpr float Pace = 60; // steps per second, independent of the frame rate
    for (float due = 0; m_Shown < after; co_await Frame()) {
        // The fraction left in due carries over to the next frame. A frame of 1/30 s adds 2, so
        // two steps run, each with its gap measured anew.
        for (due += Time::Delta() * Pace; due >= 1 && m_Shown < after; --due) m_Shown += Step(after - m_Shown, rate);
        ShowGauge();
    }
    co_await Seconds(Shows);
    DamageText->SetText("");
}

void SearchEventRuins::SetInteractable(bool isActive) {
    Button->SetInteractable(isActive, false);
    const Color light = isActive ? Color::White : Color(0.7f, 0.7f, 0.7f, 1);
    // The icon is left out, since SetState owns its colour.
    for (const Ref<Image>& part : {Disc, HpGaugeFillImage}) part->SetColor(light);
}

void SearchEventRuins::SetSeen(bool isSeen) { Group->SetAlpha(isSeen ? 1.0f : 0.0f); }

void SearchEventRuins::ChangeScale(float rate, float seconds) {
    m_Scaling.Kill();
    m_Scaling = TweenScale(GetTransform(), rate, seconds);
}

void SearchEventRuins::OnLateUpdate() {
    const Ref<Canvas> canvas = GetSceneObject()->GetComponent<Canvas>(Search::Above);
    if (!canvas || !m_View) return;
    const Vector2 at = canvas->FromScreen(Vector2(m_View->WorldToScreen(m_Place)), GetTransform()->Parent());
    GetTransform()->SetLocalPosition({at.x, at.y, 0});
}
