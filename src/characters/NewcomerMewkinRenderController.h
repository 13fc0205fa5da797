#pragma once

#include "core/Prelude.h"
#include "engine/objects/SceneObject.h"
#include "engine/values/Vector3.h"

namespace engine {
class Camera;
class RawImage;
} // namespace engine

// A second picture of a companion that a CompanionPicture shows: its camera starts where the first one stands, and
// moves up to the face.
class NewcomerMewkinRenderController : public Component {
public:
    void OnEnable() override;
    void OnUpdate() override;

private:
    void PerformEmployStart();

    Ref<Transform> View;    // the object that shows the CompanionPicture
    Ref<SceneObject> Paper; // the frame of the picture, hidden until there is one
    Ref<RawImage> Image;
    Ref<Camera> RenderCamera;
    Vector3 PosOffsetEmploy; // how far the camera moves
    int32_t TexWidth = 256, TexHeight = 256;
    bool m_IsFilming = false;
    DESCRIBED(NewcomerMewkinRenderController);
};
