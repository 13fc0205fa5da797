/*
 * Grows the balloon from nothing, keeps it for the given time and shrinks it again: with 5 seconds
 * it is there for about 5.5, as each change takes 0.25.
 */
#include "home/NoticeBalloon.h"

#include "engine/async/Wait.h"
#include "engine/objects/SceneObject.h"
#include "engine/objects/Transform.h"
#include "engine/tween/TransformTweens.h"

Task<> ShowNoticeBalloon(Ref<SceneObject> balloon, float seconds) {
    constexpr float Change = 0.25f;
    balloon->SetActive(true);
    const Ref<Transform> place = balloon->GetTransform();
    place->SetLocalScale({0, 0, 1});
    co_await TweenScale(place, 1, Change).SetEase(Ease::OutBack);
    co_await Seconds(seconds);
    co_await TweenScale(place, 0, Change).SetEase(Ease::InBack);
    balloon->SetActive(false);
}
