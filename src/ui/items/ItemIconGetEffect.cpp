/*
 * Plays the flight of one gained item and then destroys its own object. SetData fills in the
 * picture and the number and starts Fly, a routine whose awaited tweens set the order of the
 * steps. The caller's callback runs after the fade, 1.25 seconds plus the delay from the start.
 */
#include "ui/items/ItemIconGetEffect.h"

#include "design/items/ItemHelper.h"
#include "engine/async/Wait.h"
#include "engine/text/Format.h"
#include "engine/tween/GraphicTweens.h"
#include "engine/tween/TransformTweens.h"
#include "engine/tween/Tweens.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"

COMPONENT(ItemIconGetEffect, FIELD(Group), FIELD(Icon), FIELD(Num));

void ItemIconGetEffect::SetData(int32_t id, int32_t val, Vector3 target, float delay, const Callback<>& finish) {
    Icon->SetEnabled(false);
    const auto show = [this](const Shared<Sprite>& icon) {
        Icon->SetSprite(icon);
        Icon->SetEnabled(true);
    };
    ItemHelper::GetIconSprite(id, {this, show});
    Num->GetSceneObject()->SetActive(val > 1);
    Num->SetText("x" + ToText(val));
    StartRoutine(Fly(target, delay, finish));
}

Routine ItemIconGetEffect::Fly(Vector3 target, float delay, Callback<> finish) {
    constexpr float Tilt = 10, Swaying = 0.4f, Flight = 0.75f, Short = 0.25f;
    const Ref<Transform> place = GetTransform(), icon = Icon->GetTransform();
    place->SetLocalScale({0, 0, 1});
    co_await TweenScale(place, {1, 1, 1}, Short).SetEase(Ease::OutBack);
    // The icon starts at one end of the swing, so the endless tween sways evenly between -10 and
    // 10 degrees.
    icon->SetLocalEulerAngles({0, 0, -Tilt});
    TweenLocalRotation(icon, {0, 0, Tilt}, Swaying).SetEase(Ease::InOutSine).SetLoops(-1, Loops::YoYo);
    co_await Seconds(delay);
    // This isn't awaited, so the punch runs during the flight, which has the same length.
    TweenPunchScale(place, {0.5f, 0.5f, 0}, Flight, 1);
    co_await TweenPosition(place, target, Flight).SetEase(Ease::OutSine);
    // The swaying has no end of its own. It must stop before the icon is straightened, or two
    // tweens would drive the same rotation.
    KillTweens(icon);
    TweenLocalRotation(icon, {0, 0, 0}, Short);
    co_await TweenAlpha(Group, 0, Short);
    finish();
    Destroy(GetSceneObject());
}
