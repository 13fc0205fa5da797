/*
 * Corrects the field of view of the camera and the virtual camera on the same object for the shape
 * of the screen. The correction scales the tangent of half the angle, since the visible size grows
 * with that and not with the angle.
 */
#include "island/CameraAspectController.h"

#include "engine/cameras/VirtualCamera.h"
#include "engine/draw/Camera.h"
#include "engine/platform/Screen.h"

#include <numbers>

COMPONENT(CameraAspectController, FIELD(m_AspectType), FIELD(m_Camera), FIELD(m_VirtualCamera));

// Returns how much narrower the screen is than 1920 by 1080; below 1 if it is wider.
static float Narrower() {
    // At least one pixel, so that a screen without a size causes no division by zero.
    const auto size = [](int pixels) { return static_cast<float>(std::max(pixels, 1)); };
    // A screen of 1440 by 1080 gives 1.33, one of 2400 by 1080 gives 0.8.
    return 1920 / size(Screen::Get().Width) * (size(Screen::Get().Height) / 1080);
}
static float Widened(float fov, float share) {
    constexpr float Radians = std::numbers::pi_v<float> / 180;
    // For 60 degrees and a share of 1.33, tan(30°) grows from 0.577 to 0.770, which gives about 75
    // degrees.
    return 2 * std::atan(std::tan(fov * Radians / 2) * share) / Radians;
}

float CameraAspectController::FovKeepWidth(float fov) { return Widened(fov, Narrower()); }
float CameraAspectController::FovKeepBase(float fov) { return Widened(fov, std::max(Narrower(), 1.0f)); }

float CameraAspectController::GetFOV(float fov) const {
    if (m_AspectType == AspectType::KeepWidth) return FovKeepWidth(fov);
    return m_AspectType == AspectType::KeepBase ? FovKeepBase(fov) : fov;
}

void CameraAspectController::OnStart() {
    if (!m_Camera) m_Camera = GetComponent<Camera>();
    if (!m_VirtualCamera) m_VirtualCamera = GetComponent<VirtualCamera>();
    // Reads and overwrites the same value, so a second run would widen it again.
    if (m_Camera) m_Camera->SetFieldOfView(GetFOV(m_Camera->FieldOfView()));
    if (m_VirtualCamera) m_VirtualCamera->FieldOfView = GetFOV(m_VirtualCamera->FieldOfView);
}
