#pragma once

#include "core/Prelude.h"
#include "engine/async/Routine.h"
#include "engine/async/Task.h"
#include "engine/objects/Component.h"

namespace engine {
class Animator;
class CanvasGroup;
class Image;
class RectTransform;
} // namespace engine

// The pictures that are shown while the game starts. They disappear when the title is ready, by themselves or after a
// tap.
class Splash : public Component {
public:
    Routine Prepare();
    void Show();
    void Hide();
    // True if there is enough storage to unpack the built-in data. Otherwise Splash informs the player and ends the
    // program.
    bool IsEnoughStorage() const { return m_IsEnoughStorage; }

    void OnUpdate() override; // scales the picture to cover the window

private:
    void OnClick_Splash();
    Routine Run();
    Task<> AskForRoom(int64_t size);
    bool IsTitleReady() const;

    bool m_IsEnoughStorage = false;
    Routine m_Running;
    Ref<RectTransform> Area;
    Ref<CanvasGroup> Group, Logo;
    Ref<Animator> Background;
    Ref<Image> Warning, Title, Maker;

    DESCRIBED(Splash);
};
