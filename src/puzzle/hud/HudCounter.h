#pragma once

#include "core/Prelude.h"
#include "engine/objects/Component.h"

namespace engine {
class Animator;
class Label;
} // namespace engine

// Counts what a stage gives, such as jewels. What it gives flies to the icon.
class HudCounter : public Component {
public:
    Ref<SceneObject> Icon;
    Ref<Animator> IconAnimator; // may be missing

    void Show(int32_t number);
    Ref<SceneObject> MakeHitEffect(); // where something lands, or none

private:
    Ref<Label> Number;
    Ref<SceneObject> HitEffect;
    int32_t m_Shown = -1;
    DESCRIBED(HudCounter);
};
