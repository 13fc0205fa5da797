#pragma once

#include "core/Prelude.h"
#include "engine/objects/Component.h"
#include "engine/values/Color.h"

namespace engine {
class CanvasGroup;
class Image;
} // namespace engine
class Fade;

// Tests a Fade: opens it, changes the colour of what it covers, and closes it again.
//     build/tavro --show=FadeTest
class FadeTest : public Component {
public:
    void Fadeout();

private:
    Ref<Fade> Cover;
    Ref<Image> Covered;
    Ref<CanvasGroup> Group; // ignores touches during the fade
    Color color1 = Color::White, color2 = Color::White;
    bool isMainColor = false;
    DESCRIBED(FadeTest);
};
