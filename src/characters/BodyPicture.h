#pragma once

#include "core/Prelude.h"
#include "engine/objects/Component.h"

namespace engine {
class Camera;
class RawImage;
class RenderTexture;
} // namespace engine

// Shows a body among the widgets of a canvas in a picture of its own, which gives it smooth edges and lets it fade as a
// whole. The body and its camera stand in the studio, where a unit is one of the scene whatever the canvas measures.
class BodyPicture : public Component {
public:
    void OnAwake() override;
    void OnLateUpdate() override; // once dialogs have been scaled, or bodies would be stretched while these open

private:
    void Paint(int32_t width, int32_t height);
    void FitStudio();
    void FitScreen();

    Ref<RawImage> m_Image;
    Ref<Camera> m_Camera;
    Ref<Transform> m_Studio;
    int32_t m_Width = 960, m_Height = 600;
    bool m_FitsScreen = false; // as fine as it shows, up to that size: a large picture falls apart where it is small
    Shared<engine::RenderTexture> m_Picture;
    DESCRIBED(BodyPicture);
};
