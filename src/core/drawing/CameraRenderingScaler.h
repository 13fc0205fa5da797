#pragma once

#include "core/Prelude.h"
#include "engine/objects/Component.h"

namespace engine {
class Camera;
class RenderTexture;
} // namespace engine

// Renders a camera at a lower resolution. The camera draws into a smaller texture, which a helper camera draws to the
// screen. When this component is enabled, it passes the cameras to the island and disables itself at once, and then the
// island uses the base camera alone.
class CameraRenderingScaler : public Component {
public:
    static constexpr float DefaultScale = 1;

    void OnAwake() override;
    void OnEnable() override;
    void OnDisable() override;
    void OnDestroy() override;

    void CreateCamera();
    bool IsReady() const;
    Ref<Camera> GetBaseCamera() const;
    float GetScale() const { return m_CreateScale; }
    // Sets the resolution, from 0.1 to 1 times the screen's width and height. Does nothing before CreateCamera() or
    // while the object is inactive.
    void SetScale(float setScale);

private:
    void ReleaseTexture();

    float m_CreateScale = DefaultScale;
    Ref<Camera> m_BaseCamera;
    Ref<Camera> m_BufferRenderingCamera;
    Shared<RenderTexture> m_RenderTexture;

    DESCRIBED(CameraRenderingScaler);
};
