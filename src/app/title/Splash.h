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

// The pictures that the player sees while the game starts. They go when the title is there, by themselves or by a tap.
class Splash : public Component {
public:
    Routine Prepare();
    void Show();
    void Hide();
    // There is room to unpack what ships with the game. Without it the game says so and ends.
    bool IsEnoughStorage() const { return m_IsEnoughStorage; }

    void OnUpdate() override; // its picture covers any window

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
