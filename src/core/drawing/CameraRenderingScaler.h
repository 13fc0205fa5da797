#pragma once

#include "core/Prelude.h"
#include "engine/objects/Component.h"

namespace engine {
class Camera;
class RenderTexture;
} // namespace engine

// Lets a camera draw into a smaller picture, which a helper camera then brings to the screen. It is ready once the
// helper camera was made. Enabled, it hands the cameras to the island and switches itself off, which leaves the island
// with the base camera alone.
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
    // From 0.1 to 1 of the screen's width and height. Nothing happens unless it is ready.
    void SetScale(float setScale);

private:
    void ReleaseTexture();

    float m_CreateScale = DefaultScale;
    Ref<Camera> m_BaseCamera;
    Ref<Camera> m_BufferRenderingCamera;
    Shared<RenderTexture> m_RenderTexture;

    DESCRIBED(CameraRenderingScaler);
};
