/*
 * Enlarges an object at once and lets it shrink back to its normal size. A running tween is killed
 * first, as it would work against the new one.
 */
#include "puzzle/hud/HudPop.h"

#include "engine/tween/TransformTweens.h"
#include "engine/tween/Tweens.h"

void Pop(const engine::Ref<engine::Transform>& what, float size, float seconds) {
    engine::KillTweens(what);
    what->SetLocalScale({size, size, 1});
    engine::TweenScale(what, {1, 1, 1}, seconds);
}
