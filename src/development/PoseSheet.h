#pragma once

#include "core/Prelude.h"
#include "engine/objects/Component.h"

namespace engine {
class Animator;
class Camera;
class RawImage;
} // namespace engine

// Shows a body in moments of all its motions, for those who draw and move it:
//     build/tavro --show=PartnerScene --picture=/tmp/poses.png --display=hidden
class PoseSheet : public Component {
public:
    void OnStart() override;

private:
    void Place(const Text& state, int row, int column);

    Ref<Animator> Body;
    Ref<Camera> m_Camera;
    Ref<RawImage> Picture;
    Text Shown = ""; // a part of the names of the motions; empty for all
    int32_t Moments = 6, Columns = 3;
    float Width = 1.4f, Height = 1.5f; // of the place that each has
    DESCRIBED(PoseSheet);
};
