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

// The body of one of the island's small animals, there or in a picture of a dialog. It rests while the island's camera
// is far from it.
class EnvironmentBiologyBaseController : public Component {
public:
    bool IsCheckInCamera = true;
    Rect ViewRect{-1.5f, -1.5f, 3, 3}; // in shares of the screen

    static Text AddressOf(int32_t templateId);
    void InitRenderTextureMode(); // for a picture, which shows it as large as a cat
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

    Ref<engine::Animator> Animator; // none for the first one below
    List<Ref<Renderer>> RendererList = List<Ref<Renderer>>::Empty();
    bool m_IsShown = true;
    DESCRIBED(EnvironmentBiologyBaseController);
};
