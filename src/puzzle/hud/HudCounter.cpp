#include "puzzle/hud/HudCounter.h"

#include "engine/anim/Animator.h"
#include "engine/objects/Instantiate.h"
#include "engine/text/Format.h"
#include "engine/ui/Label.h"

COMPONENT(HudCounter, FIELD(Icon), FIELD(IconAnimator), FIELD(Number), FIELD(HitEffect));

void HudCounter::Show(int32_t number) {
    if (std::exchange(m_Shown, number) != number) Number->SetText(ToText(number));
}

Ref<SceneObject> HudCounter::MakeHitEffect() {
    return HitEffect && Icon ? Instantiate(HitEffect, Icon->GetTransform(), false) : nullptr;
}
