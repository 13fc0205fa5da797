#pragma once

#include "core/Prelude.h"
#include "engine/objects/Component.h"

namespace engine {
class Image;
class Label;
} // namespace engine

// Counts what a stage gives, such as jewels. What it gives flies to the icon.
class HudCounter : public Component {
public:
    Ref<Image> Icon;

    void Show(int32_t number);
    void Hit();                     // something has landed there
    void ShowDouble(bool isDouble); // what it counts will count twice

private:
    Ref<Label> Number;
    Ref<SceneObject> HitEffect, Double;
    int32_t m_Shown = -1;
    DESCRIBED(HudCounter);
};
