#pragma once

#include "core/Prelude.h"
#include "engine/objects/Component.h"

namespace engine {
class CanvasGroup;
class Label;
} // namespace engine

// What the player sees before the play begins.
class TitleScreen : public Component {
public:
    void OnStart() override;

private:
    void OnClick_Play();

    Ref<CanvasGroup> Play;
    Ref<Label> PlayText;
    DESCRIBED(TitleScreen);
};
