#pragma once

#include "core/Prelude.h"
#include "engine/objects/Component.h"

namespace engine {
class Animator;
class Camera;
class RawImage;
} // namespace engine

// Shows a model at several moments of each of its animations, for artists and animators:
//     build/tavro --show=PartnerScene --picture=/tmp/poses.png --display=hidden
class PoseSheet : public Component {
public:
    void OnStart() override;

private:
    void Place(const Text& state, int row, int column);

    Ref<Animator> Body;
    Ref<Camera> m_Camera;
    Ref<RawImage> Picture;
    Text Shown = ""; // only animations whose names contain this text; empty for all
    int32_t Moments = 6, Columns = 3;
    float Width = 1.4f, Height = 1.5f; // size of each picture's place
    DESCRIBED(PoseSheet);
};
