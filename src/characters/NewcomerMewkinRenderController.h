#pragma once

#include "core/Prelude.h"
#include "engine/objects/SceneObject.h"
#include "engine/values/Vector3.h"

namespace engine {
class Camera;
class RawImage;
} // namespace engine

// A second picture of a companion that a CompanionPicture shows nearby: its camera begins where the other one stands,
// and goes up to the face.
class NewcomerMewkinRenderController : public Component {
public:
    void OnEnable() override;
    void OnUpdate() override;

private:
    void PerformEmployStart();

    Ref<Transform> View;    // what the companion is shown on
    Ref<SceneObject> Paper; // on which the picture is, hidden until there is one
    Ref<RawImage> Image;
    Ref<Camera> RenderCamera;
    Vector3 PosOffsetEmploy; // how far the camera goes
    int32_t TexWidth = 256, TexHeight = 256;
    bool m_IsFilming = false;
    DESCRIBED(NewcomerMewkinRenderController);
};
