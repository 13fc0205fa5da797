/*
 * Animates a day as a window that opens to show a guest, who throws out the gift. SetReceived puts
 * the window into its resting state, and Receive plays the opening before it hands over to
 * LoginBonusDay::Receive. The flying gift is a copy of the day's first unit, which stays in m_Gift
 * until the next SetReceived destroys it.
 */
#include "popups/items/LoginBonusWindow.h"

#include "assets/AddressableKeyEnum.h"
#include "assets/SoundManager.h"
#include "engine/async/Wait.h"
#include "engine/objects/Instantiate.h"
#include "engine/tween/TransformTweens.h"
#include "popups/items/RewardUnit.h"

COMPONENT(LoginBonusWindow, BASE(LoginBonusDay), FIELD(Shutters), FIELD(Bow), FIELD(Left), FIELD(Right), FIELD(Guest),
          FIELD(GiftWay));

void LoginBonusWindow::SetReceived(bool isReceived) {
    LoginBonusDay::SetReceived(isReceived);
    Shutters->SetActive(false); // the picture of the house shows closed ones
    Bow->SetLocalScale(isReceived ? Vector3{0, 0, 0} : Vector3{1, 1, 1});
    if (m_Gift) Destroy(m_Gift);
}

Routine LoginBonusWindow::Receive() {
    constexpr float Below = 150;
    for (const Ref<Transform>& leaf : {Left, Right}) leaf->SetLocalScale({1, 1, 1});
    Shutters->SetActive(true);
    SoundManager::Instance()->Play(AddressableKeyEnum::RC_SE_181);
    co_await TweenShake(Shutters->GetTransform(), 0.3f, {7, 0, 0}, 20, 0, false);

    // Not awaited, so the bow vanishes while the shutters open and the guest rises.
    TweenScale(Bow, {1.6f, 0, 1}, 0.2f).SetEase(Ease::InBack);
    Cover->SetActive(true);
    const Ref<RectTransform> guest = Guest->AsRect();
    // Read before the guest is moved down, since the tween must end at this height.
    const float place = guest->AnchoredPosition().y;
    guest->SetAnchoredPosition({guest->AnchoredPosition().x, place - Below});
    for (const Ref<Transform>& leaf : {Left, Right}) TweenScale(leaf, {0, 1, 1}, 0.15f).SetEase(Ease::InQuad);
    co_await TweenAnchoredY(guest, place, 0.3f).SetEase(Ease::OutBack);

    if (!Units().IsEmpty()) {
        // Neither of the gift's tweens is awaited, so the base class's animation starts while the
        // gift is still in the air.
        m_Gift = Instantiate(Units().First(), GetTransform())->GetSceneObject();
        const Ref<Transform> gift = m_Gift->GetTransform();
        gift->SetLocalPosition({0, 0, 0});
        gift->SetLocalScale({0.4f, 0.4f, 1});
        TweenScale(gift, 1.8f, 0.5f).SetEase(Ease::OutBack);
        TweenLocalJump(gift, {GiftWay.x, GiftWay.y, 0}, 60, 1, 0.5f);
    }
    co_await LoginBonusDay::Receive();
}

void LoginBonusWindow::Cheer() {
    const Vector3 place = Guest->LocalPosition();
    // The target is the guest's own place, so it hops three times on the spot and ends where it
    // began.
    TweenLocalJump(Guest, place, 26, 3, 0.9f).SetEase(Ease::Linear);
}
