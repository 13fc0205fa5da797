#pragma once

#include "core/Prelude.h"
#include "engine/describe/Enum.h"
#include "engine/objects/Component.h"

namespace engine {
class Camera;
class VirtualCamera;
} // namespace engine

// Adapts the field of view of a camera that was set up for 1920 by 1080 to the actual screen, once at its start.
class CameraAspectController : public Component {
public:
    ENUM(AspectType, int32_t, Default, KeepBase, KeepWidth);

    void OnStart() override;
    float GetFOV(float fov) const;
    static float FovKeepBase(float fov);  // shows at least the same width and height
    static float FovKeepWidth(float fov); // shows exactly the same width

private:
    AspectType m_AspectType = AspectType::Default;
    Ref<Camera> m_Camera;
    Ref<VirtualCamera> m_VirtualCamera;
    DESCRIBED(CameraAspectController);
};
