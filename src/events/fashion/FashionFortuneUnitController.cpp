/*
 * Draws one box from its shared record and plays its animations. Other code changes the record,
 * and OnUpdate notices it: a trigger starts Open, Unlock or Reveal, while a changed selection,
 * selectable type or item only redraws the box and fades its tint. The animations write their
 * outcome back into the record, so it survives when the unit is given another box. Setup must come
 * first, since the drawing methods use m_Chest without a check.
 */
#include "events/fashion/FashionFortuneUnitController.h"

#include "engine/draw/Sprite.h"
#include "engine/objects/RectTransform.h"
#include "engine/text/Format.h"
#include "engine/tween/GraphicTweens.h"
#include "engine/tween/TransformTweens.h"
#include "engine/tween/Tweens.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "popups/items/RewardUnit.h"
#include "puzzle/results/WinEntries.h"

DESCRIBE(FashionFortuneUnitController::Design, FIELD(Closed), FIELD(Opened));
COMPONENT(FashionFortuneUnitController, FIELD(Designs), FIELD(Box), FIELD(Tag), FIELD(Glow), FIELD(Check),
          FIELD(Secret), FIELD(CostText), FIELD(ItemIcon), FIELD(SecretIcon), FIELD(UsualTag), FIELD(SelectedTag),
          FIELD(Delay), OPERATION(OnClick));

using Chest = FashionFortuneVerticalViewData;

void FashionFortuneUnitController::Setup(const Shared<Chest>& chest) {
    // The unit may still be in the middle of another box's animation. Dropping the task and the
    // tweens and resetting the rotation keeps a half-finished shake or fade from carrying over to
    // the new box.
    m_Show = {};
    m_Chest = chest;
    KillTweens(Box->GetTransform());
    KillTweens(Box);
    Box->GetTransform()->SetLocalEulerAngles({});
    Box->SetColor(Tint());
    ItemIcon->GetSceneObject()->SetActive(false);
    CostText->SetText(ToText(chest->Cost));
    ShowState();
}

const FashionFortuneUnitController::Design& FashionFortuneUnitController::Look() const {
    const int32_t colors = Designs.Count() / 2;
    // The first half of Designs is for normal shelves, the second for reward grades. With 8
    // designs, colour type 5 gives 5 % 4 = 1, or 1 + 4 = 5 on a reward grade. The list needs at
    // least two entries, as colors is a divisor.
    return Designs[m_Chest->ChestColorType % colors + (m_Chest->IsRewardGrade ? colors : 0)];
}

Color FashionFortuneUnitController::Tint() const {
    // The two peeking states come first, so they override the tints for locked and opened boxes.
    if (m_Chest->SelectableType == Chest::Secret) return Color::White;
    if (m_Chest->SelectableType == Chest::NoSecret) return {0.5f, 0.45f, 0.55f, 1};
    if (!m_Chest->IsUnlocked) return {0.55f, 0.45f, 0.68f, 1};
    return m_Chest->IsOpened ? Color{0.92f, 0.86f, 0.94f, 1} : Color::White;
}

void FashionFortuneUnitController::ShowState() {
    constexpr float Larger = 1.12f;
    const Chest& chest = *m_Chest;
    m_IsSelected = chest.IsSelect;
    m_Selectable = chest.SelectableType;
    m_ItemId = chest.ItemId;
    const bool isPeeking = m_Selectable >= Chest::NoSecret;
    Box->SetSprite(chest.IsOpened ? Look().Opened : Look().Closed);
    Box->GetTransform()->SetLocalScale(Vector3::One * (m_IsSelected ? Larger : 1.0f));
    Glow->SetActive(m_IsSelected);
    Check->SetActive(chest.IsOpened);
    Tag->GetSceneObject()->SetActive(chest.IsUnlocked && !chest.IsOpened && !isPeeking);
    Tag->SetSprite(m_IsSelected ? SelectedTag : UsualTag);
    Tag->SetColor(m_Selectable == Chest::TooDear ? Color{0.78f, 0.72f, 0.72f, 1} : Color::White);
    Secret->SetActive(chest.IsLoupeIdle && !chest.IsOpened);
    if (chest.IsLoupeIdle) SecretIcon->Show({.ItemId = chest.ItemId, .Num = chest.ItemNum});
}

void FashionFortuneUnitController::OnClick() {
    if (m_Chest && m_Chest->OnClickCallback) m_Chest->OnClickCallback(*m_Chest);
}

void FashionFortuneUnitController::OnUpdate() {
    constexpr float Fading = 0.3f;
    if (!m_Chest) return;
    if (std::exchange(m_Chest->OpenTrigger, false)) m_Show = StartTask(this, Open(m_Chest));
    if (std::exchange(m_Chest->UnlockedTrigger, false)) m_Show = StartTask(this, Unlock());
    if (std::exchange(m_Chest->LoupeUse, false)) m_Show = StartTask(this, Reveal());
    // A running animation is not disturbed. A change made meanwhile is still found afterwards,
    // because the members compared below are only updated by ShowState.
    if (m_Show.IsRunning()) return;
    if (m_Chest->IsSelect == m_IsSelected && m_Chest->SelectableType == m_Selectable && m_Chest->ItemId == m_ItemId)
        return;
    ShowState();
    TweenColor(Box, Tint(), Fading);
}

// The box shakes, its lid flies back, and the content rises. It stays below the next shelf, since the edge of the
// cupboard would cut off the content of the highest one.
Task<> FashionFortuneUnitController::Open(Shared<Chest> chest) {
    constexpr float Shaking = 0.5f, Lid = 0.3f, Rise = 0.8f, Staying = 0.7f, Depth = -10, Height = 52;
    const Ref<Transform> box = Box->GetTransform();
    Tag->GetSceneObject()->SetActive(false);
    Secret->SetActive(false);
    TweenPunchRotation(box, {0, 0, 9}, Shaking, 12);
    co_await Seconds(Shaking);
    // The record is marked before the check, so the box counts as opened even if this unit has
    // moved on. The parameter keeps that record alive across the waits.
    chest->IsOpened = true;
    if (m_Chest != chest) co_return; // the player has scrolled, and this unit shows another box now
    Box->SetSprite(Look().Opened);
    TweenPunchScale(box, {0.12f, 0.2f, 0}, Lid, 4);
    const Ref<RectTransform> item = ItemIcon->GetSceneObject()->GetRect();
    item->GetSceneObject()->SetActive(true);
    ItemIcon->Show({.ItemId = m_Chest->ItemId, .Num = m_Chest->ItemNum});
    item->SetAnchoredPosition({0, Depth});
    item->SetLocalScale(Vector3::One * 0.4f);
    TweenScale(item, 1.0f, Lid).SetEase(Ease::OutBack);
    TweenAnchoredY(item, Height, Rise).SetEase(Ease::OutCubic);
    // The content rises for 0.8 seconds and stays for 0.7, so with the shaking the whole opening
    // takes 2 seconds.
    co_await Seconds(Rise + Staying);
    if (m_Chest != chest) co_return;
    item->GetSceneObject()->SetActive(false);
    ShowState();
    TweenColor(Box, Tint(), Lid);
}

Task<> FashionFortuneUnitController::Unlock() {
    constexpr float Light = 0.3f;
    // Set before the delay, because the shelf's cell reads this from its first box and starts to
    // fade the cobwebs at once. The box itself keeps its locked look until Delay has passed.
    m_Chest->IsUnlocked = true;
    co_await Seconds(Delay);
    ShowState();
    TweenColor(Box, Tint(), Light);
    TweenPunchScale(Box->GetTransform(), {0.1f, 0.16f, 0}, Light, 4);
    co_await Seconds(Light);
}

Task<> FashionFortuneUnitController::Reveal() {
    constexpr float Growing = 0.35f;
    // ShowState shows the secret icon only when this is set, so it must come first.
    m_Chest->IsLoupeIdle = true;
    ShowState();
    Secret->GetTransform()->SetLocalScale(Vector3::One * 0.2f);
    TweenScale(Secret->GetTransform(), 1.0f, Growing).SetEase(Ease::OutBack);
    co_await Seconds(Growing);
}
