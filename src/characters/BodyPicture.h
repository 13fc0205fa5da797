#pragma once

#include "core/Prelude.h"
#include "engine/objects/Component.h"

namespace engine {
class Camera;
class RawImage;
class RenderTexture;
} // namespace engine

// Shows a 3D model among the widgets of a canvas. The model is rendered to a texture, which gives it smooth edges and
// lets it fade as a whole. The model and its camera stand in the studio, which undoes the canvas's scale: a unit there
// is a unit of the scene.
class BodyPicture : public Component {
public:
    void OnAwake() override;
    void OnLateUpdate() override; // after dialogs have been scaled, or models would be stretched while one opens

private:
    void Paint(int32_t width, int32_t height);
    void FitStudio();
    void FitScreen();

    Ref<RawImage> m_Image;
    Ref<Camera> m_Camera;
    Ref<Transform> m_Studio;
    int32_t m_Width = 960, m_Height = 600;
    // Renders at the size on the screen, up to Width by Height: large textures look ragged when shown small.
    bool m_FitsScreen = false;
    Shared<engine::RenderTexture> m_Picture;
    DESCRIBED(BodyPicture);
};
