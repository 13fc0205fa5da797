/*
 * Shows one prize that grows from a fifth of its size while it jumps to its place; both take
 * equally long, and the task ends with the jump.
 */
#include "events/search/SearchEventMiningReward.h"

#include "engine/tween/TransformTweens.h"
#include "popups/items/RewardUnit.h"

COMPONENT(SearchEventMiningReward, FIELD(Reward));

Task<> SearchEventMiningReward::PopOut(WinEntry prize, Vector2 to) {
    constexpr float Flight = 0.55f, High = 180;
    Reward->Show(prize);
    const Ref<Transform> place = GetTransform();
    place->SetLocalScale({0.2f, 0.2f, 1});
    TweenScale(place, 1, Flight).SetEase(Ease::OutBack);
    co_await TweenLocalJump(place, {to.x, to.y, 0}, High, 1, Flight);
}
