/*
 * Lets the base camera draw into a texture of reduced size, which a second camera then shows as
 * its final picture. CreateCamera must run before SetScale, which otherwise returns without
 * effect. The texture is kept until the scale changes or the component is destroyed. The island's
 * code is told through IslandHooks which cameras to use.
 */
#include "core/drawing/CameraRenderingScaler.h"

#include "core/hooks/IslandHooks.h"
#include "engine/draw/Camera.h"
#include "engine/draw/RenderTexture.h"
#include "engine/objects/Transform.h"
#include "engine/platform/Screen.h"
#include "engine/values/Numbers.h"

COMPONENT(CameraRenderingScaler);

void CameraRenderingScaler::OnAwake() { m_BaseCamera = GetComponent<Camera>(); }

void CameraRenderingScaler::OnEnable() {
    IslandHooks::SetIslandCameras(m_BufferRenderingCamera, m_BaseCamera);
    SetEnabled(false);
}

void CameraRenderingScaler::OnDisable() {
    // The base camera takes both roles again.
    IslandHooks::SetIslandCameras(m_BaseCamera, m_BaseCamera);
    // The base camera may already be gone, hence the check. Without a target it no longer draws
    // into the texture.
    if (m_BaseCamera) m_BaseCamera->SetTarget(nullptr);
}

void CameraRenderingScaler::OnDestroy() {
    ReleaseTexture();
    // Destroys the whole object that CreateCamera made, not just its camera component.
    if (m_BufferRenderingCamera) Destroy(m_BufferRenderingCamera->GetSceneObject());
}

bool CameraRenderingScaler::IsReady() const { return static_cast<bool>(m_BufferRenderingCamera); }
Ref<Camera> CameraRenderingScaler::GetBaseCamera() const { return m_BaseCamera; }

void CameraRenderingScaler::CreateCamera() {
    // A second call would otherwise create another object and lose track of the first.
    if (IsReady()) return;
    m_BufferRenderingCamera = SceneObject::Create("BackBufferRenderCamera", GetTransform())->AddComponent<Camera>();
    // Copying comes first, since it would overwrite the mask and clearing set below.
    m_BufferRenderingCamera->CopyFrom(*m_BaseCamera);
    // With an empty mask this camera draws no scene objects, only the final picture.
    m_BufferRenderingCamera->SetLayerMask(0);
    m_BufferRenderingCamera->SetClearing(CameraClearing::Nothing);
}

void CameraRenderingScaler::SetScale(float setScale) {
    if (!GetSceneObject()->IsActiveInHierarchy() || !IsReady()) return;
    // Keeps the texture from shrinking to nothing: on a 1920 x 1080 screen, 0.5 gives 960 x 540,
    // and 0 is raised to 0.1, which gives 192 x 108.
    const float scale = Clamp(setScale, 0.1f, 1);
    // Compares the clamped value, so 1 and 1.5 share a texture.
    if (scale != m_CreateScale) {
        ReleaseTexture();
        const Screen& screen = Screen::Get();
        m_RenderTexture = New<RenderTexture>(ToInt(static_cast<float>(screen.Width) * scale),
                                             ToInt(static_cast<float>(screen.Height) * scale));
        m_BufferRenderingCamera->SetFinalPicture(m_RenderTexture);
        m_CreateScale = scale;
    }
    // Needed even if the scale is unchanged, because OnDisable removes the target but keeps the
    // texture.
    m_BaseCamera->SetTarget(m_RenderTexture);
}

void CameraRenderingScaler::ReleaseTexture() {
    if (!m_RenderTexture) return;
    // Detaches the camera before the texture is released, but leaves a target alone that was set
    // elsewhere.
    if (m_BaseCamera && m_BaseCamera->Target() == m_RenderTexture) m_BaseCamera->SetTarget(nullptr);
    m_RenderTexture->Release();
    // Makes a repeated call return at once.
    m_RenderTexture = nullptr;
}
