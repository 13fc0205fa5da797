#pragma once

#include "core/Prelude.h"
#include "engine/anim/AnimationId.h"
#include "engine/objects/Component.h"
#include "engine/values/Rect.h"
#include "engine/values/Vector3.h"

namespace engine {
class Animator;
class Renderer;
} // namespace engine

// One of the island's small animals, on the island or in a picture of a dialog. It is disabled while the island's
// camera is far from it.
class EnvironmentBiologyBaseController : public Component {
public:
    bool IsCheckInCamera = true;
    Rect ViewRect{-1.5f, -1.5f, 3, 3}; // the part of the screen in which it counts as seen

    static Text AddressOf(int32_t templateId);
    void InitRenderTextureMode(); // sets it up for a picture, which shows it as large as a cat
    void Show() { SetShown(true); }
    void Hide() { SetShown(false); }
    bool IsShown() const { return m_IsShown; }
    void PlayAnimation(AnimationId state, int32_t layer = 0, float normalizedTime = 0);

    void OnAwake() override;
    void OnUpdate() override;

private:
    // How a picture shows it
    float m_PictureSize = 1.7f, m_PictureHeight = 0;
    Vector3 m_PictureAngles{0, 215, 0};
    void SetShown(bool isShown);

    Ref<engine::Animator> Animator; // if null, the first one below is used
    List<Ref<Renderer>> RendererList = List<Ref<Renderer>>::Empty();
    bool m_IsShown = true;
    DESCRIBED(EnvironmentBiologyBaseController);
};
