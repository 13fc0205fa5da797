#pragma once

#include "core/Prelude.h"
#include "engine/describe/Enum.h"
#include "engine/objects/Component.h"

namespace engine {
class Camera;
class VirtualCamera;
} // namespace engine

// Lets cameras that were set up for a screen of 1920 by 1080 show as much on others, when they start.
class CameraAspectController : public Component {
public:
    ENUM(AspectType, int32_t, Default, KeepBase, KeepWidth);

    void OnStart() override;
    float GetFOV(float fov) const;
    static float FovKeepBase(float fov);  // no less of the height
    static float FovKeepWidth(float fov); // just the same width

private:
    AspectType m_AspectType = AspectType::Default;
    Ref<Camera> m_Camera;
    Ref<VirtualCamera> m_VirtualCamera;
    DESCRIBED(CameraAspectController);
};
