#pragma once

#include "core/Prelude.h"
#include "engine/objects/Component.h"

namespace engine {
class Image;
class Label;
} // namespace engine

// Counts the rewards of a stage, such as jewels, which fly to its icon.
class HudCounter : public Component {
public:
    Ref<Image> Icon;

    void Show(int32_t number);
    void Hit();                     // animates the icon when a reward arrives
    void ShowDouble(bool isDouble); // shows that the rewards will be doubled

private:
    Ref<Label> Number;
    Ref<SceneObject> HitEffect, Double;
    int32_t m_Shown = -1;
    DESCRIBED(HudCounter);
};
