/*
 * Writes a number beside an icon, and lets the icon bounce and glow when a reward arrives. Show
 * and Hit are independent, so the caller decides whether the number changes before or after the
 * bounce.
 */
#include "puzzle/hud/HudCounter.h"

#include "engine/objects/Instantiate.h"
#include "engine/text/Format.h"
#include "engine/tween/Sequence.h"
#include "engine/tween/TransformTweens.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"

COMPONENT(HudCounter, FIELD(Icon), FIELD(Number), FIELD(HitEffect), FIELD(Double));

void HudCounter::Show(int32_t number) {
    // m_Shown starts at -1, so a first 0 is written too. Later calls with the same number leave
    // the label alone.
    if (std::exchange(m_Shown, number) != number) Number->SetText(ToText(number));
}

void HudCounter::ShowDouble(bool isDouble) {
    if (Double) Double->SetActive(isDouble);
}

// If the last animation is still running, completes it first.
void HudCounter::Hit() {
    constexpr float Half = 0.1f, Glowing = 0.5f;
    const Ref<Transform> icon = Icon->GetTransform();
    // Name() is part of the key, so counters with different names don't complete each other's
    // bounce.
    const TweenKey bouncing = Name() + "Hit";
    CompleteTweens(bouncing);
    icon->SetLocalScale({1, 1, 1});
    Sequence()
        .Append(TweenScale(icon, {1.3f, 1.3f, 1}, Half))
        .Append(TweenScale(icon, {1, 1, 1}, Half))
        .SetId(bouncing);
    if (!HitEffect) return;
    const Ref<SceneObject> glow = Instantiate(HitEffect, icon, false);
    // The copy is switched on here, so HitEffect itself can stay inactive.
    glow->SetActive(true);
    // The glow outlasts the bounce of 0.2 seconds, so quick hits can show several glows at once.
    Destroy(glow, Glowing);
}
