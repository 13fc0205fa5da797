#pragma once

#include "core/Prelude.h"
#include "engine/objects/Component.h"

namespace engine {
class Camera;
class RawImage;
} // namespace engine

// Shows a body among the widgets of a canvas in a picture of its own, which gives it smooth edges and lets it fade as a
// whole. The body and its camera stand in the studio, where a unit is one of the scene whatever the canvas measures.
class BodyPicture : public Component {
public:
    void OnAwake() override;
    void OnUpdate() override { FitStudio(); }

private:
    void FitStudio();

    Ref<RawImage> m_Image;
    Ref<Camera> m_Camera;
    Ref<Transform> m_Studio;
    int32_t m_Width = 960, m_Height = 600;
    DESCRIBED(BodyPicture);
};
