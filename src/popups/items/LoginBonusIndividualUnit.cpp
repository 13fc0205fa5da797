/*
 * Gives a day's card a photograph and a pin, and turns the card when its gifts are received.
 * Receive narrows the card to nothing, shows Cover while no width is visible, widens it again and
 * ends with the base animation.
 */
#include "popups/items/LoginBonusIndividualUnit.h"

#include "assets/AddressableKeyEnum.h"
#include "assets/SoundManager.h"
#include "engine/async/Wait.h"
#include "engine/draw/Sprite.h"
#include "engine/tween/TransformTweens.h"
#include "engine/ui/Image.h"

COMPONENT(LoginBonusIndividualUnit, BASE(LoginBonusDay), FIELD(Photos), FIELD(Pins), FIELD(Photo), FIELD(Pin),
          FIELD(Card));

void LoginBonusIndividualUnit::Show(const LoginBonusDayData& day) {
    LoginBonusDay::Show(day);
    // With three pictures, day 1 takes index 0 and day 4 takes index 0 again.
    const auto take = [&](const List<Shared<Sprite>>& from) { return from[std::max(day.Day - 1, 0) % from.Count()]; };
    Photo->SetSprite(take(Photos));
    Pin->SetSprite(take(Pins));
    Card->SetLocalScale({1, 1, 1});
}

Routine LoginBonusIndividualUnit::Receive() {
    SoundManager::Instance()->Play(AddressableKeyEnum::RC_SE_192);
    co_await TweenScale(Card, {0, 1.08f, 1}, 0.2f).SetEase(Ease::InQuad);
    Cover->SetActive(true);
    co_await TweenScale(Card, {1, 1, 1}, 0.3f).SetEase(Ease::OutBack);
    co_await LoginBonusDay::Receive();
}
