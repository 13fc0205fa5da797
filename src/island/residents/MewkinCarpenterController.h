#pragma once

#include "core/Prelude.h"
#include "engine/objects/Component.h"
#include "engine/values/Rect.h"

namespace engine {
class Animator;
class Renderer;
} // namespace engine

// A cat that works on a building site. It is only an animated model, and disabled while it can't be seen.
class MewkinCarpenterController : public Component {
public:
    void OnStart() override;
    void OnUpdate() override;

    void ShowMewkin() { Show(true); }
    void HideMewkin() { Show(false); }
    bool IsInView() const;

    bool IsCheckInCamera = true;

private:
    void Show(bool isShown);

    Ref<Animator> mAnimator;
    List<Ref<Renderer>> RendererList = List<Ref<Renderer>>::Empty();
    Rect ViewRect{-1.5f, -1.5f, 3, 3}; // the part of the screen in which it counts as seen
    bool m_IsShown = true;
    DESCRIBED(MewkinCarpenterController);
};
