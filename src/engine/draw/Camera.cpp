/*
 * Keeps a list of all existing cameras and converts points between the world, the viewport and the
 * screen. HalfHeight holds the difference between the two projections, and the world conversions,
 * the rays and View all build on it. View puts the same mapping into one matrix for drawing, while
 * WorldToViewport and ViewportToWorld undo each other point by point. The screen variants only add
 * a scaling by the size of the target or, without a target, of the screen.
 */
#include "engine/draw/Camera.h"

#include "engine/draw/RenderTexture.h"
#include "engine/draw/StillPicture.h"
#include "engine/objects/Transform.h"
#include "engine/platform/Screen.h"

#include <cmath>
#include <numbers>

namespace engine {

COMPONENT(Camera, FIELD_AS(m_Orthographic, "Orthographic"), FIELD_AS(m_OrthographicSize, "OrthographicSize"),
          FIELD_AS(m_FieldOfView, "FieldOfView"), FIELD_AS(m_NearPlane, "NearPlane"), FIELD_AS(m_FarPlane, "FarPlane"),
          FIELD_AS(m_LayerMask, "LayerMask"), FIELD_AS(m_Depth, "Depth"), FIELD_AS(m_Clearing, "Clearing"),
          FIELD_AS(m_Background, "Background"), FIELD_AS(m_Target, "Target"), FIELD_AS(m_KeepsStill, "KeepsStill"));

// The list is created on first use, so a camera constructed during static initialisation finds it
// ready. It doesn't own the cameras; the constructor and destructor keep it free of dangling
// pointers.
static std::vector<Camera*>& All() {
    static std::vector<Camera*> all;
    return all;
}

Camera::Camera() { All().push_back(this); }
Camera::~Camera() { std::erase(All(), this); }

List<Ref<Camera>> Camera::InOrder() {
    List<Ref<Camera>> cameras = List<Ref<Camera>>::Empty();
    for (Camera* camera : All())
        if (camera->IsOn() && camera->IsLive()) cameras.Add(camera);
    // A camera with a target and depth 5 comes before a screen camera with depth -1, because depth
    // only decides within the same kind.
    cameras.Sort([](const Ref<Camera>& a, const Ref<Camera>& b) {
        const bool isIntoA = static_cast<bool>(a->m_Target), isIntoB = static_cast<bool>(b->m_Target);
        return isIntoA != isIntoB ? isIntoA : a->m_Depth < b->m_Depth;
    });
    return cameras;
}

StillPicture& Camera::GetStillPicture() {
    if (!m_StillPicture) m_StillPicture = std::make_unique<StillPicture>();
    return *m_StillPicture;
}

int Camera::PixelWidth() const { return m_Target ? m_Target->Width() : Screen::Get().Width; }
int Camera::PixelHeight() const { return m_Target ? m_Target->Height() : Screen::Get().Height; }
// The casts avoid an integer division: 1280 by 720 gives 1.78 instead of 1.
float Camera::Aspect() const { return static_cast<float>(PixelWidth()) / static_cast<float>(PixelHeight()); }

void Camera::CopyFrom(const Camera& other) {
    m_Orthographic = other.m_Orthographic;
    m_Clearing = other.m_Clearing;
    m_OrthographicSize = other.m_OrthographicSize;
    m_FieldOfView = other.m_FieldOfView;
    m_NearPlane = other.m_NearPlane;
    m_FarPlane = other.m_FarPlane;
    m_LayerMask = other.m_LayerMask;
    m_Depth = other.m_Depth;
    m_Background = other.m_Background;
    m_Target = other.m_Target;
}

// Dividing by 360 halves the angle and converts it to radians in one step. 60 degrees at a
// distance of 10 give 10 * tan(30°), about 5.77. A negative distance gives a negative result in
// perspective; an orthographic camera ignores the distance.
float Camera::HalfHeight(float distance) const {
    if (m_Orthographic) return m_OrthographicSize;
    return distance * std::tan(m_FieldOfView * std::numbers::pi_v<float> / 360);
}

Matrix4 Camera::View() const {
    const Ref<Transform> eye = GetTransform();
    // The scale of the camera's object is ignored.
    const Quaternion back = eye->Rotation().Inverse();
    // The inverse of moving and then turning the camera: the world is shifted by the negative
    // position, which must itself be turned back.
    const Matrix4 toCamera = Matrix4::Placement(back * -eye->Position(), back, Vector3::One);
    // In perspective, the height at distance 1 is enough, because the later division by w scales
    // it with the distance.
    const float height = HalfHeight(1), width = height * Aspect(), length = m_FarPlane - m_NearPlane;
    Matrix4 lens{{{1 / width}, {0, 1 / height}, {}, {}}};
    if (m_Orthographic) {
        // Maps the near plane to -1 and the far plane to 1. w stays 1, so distance doesn't shrink
        // anything.
        lens.m[2][2] = 2 / length;
        lens.m[2][3] = -(m_FarPlane + m_NearPlane) / length;
        lens.m[3][3] = 1;
    } else {
        // After the division by w, the near plane is again at -1 and the far plane at 1.
        lens.m[2][2] = (m_FarPlane + m_NearPlane) / length;
        lens.m[2][3] = -2 * m_FarPlane * m_NearPlane / length;
        // Puts the distance along the viewing direction into w. DrawList::ExtentOf relies on it to
        // recognise points behind the viewer.
        lens.m[3][2] = 1;
    }
    return lens * toCamera;
}

Vector3 Camera::WorldToViewport(Vector3 point) const {
    const Vector3 seen = GetTransform()->Rotation().Inverse() * (point - GetTransform()->Position());
    float height = 2 * HalfHeight(seen.z);
    // Avoids a division by 0 at the position of the camera.
    if (std::abs(height) < 1e-6f) height = std::copysign(1e-6f, height);
    // With an orthographic size of 5, a point 2.5 above the axis gets y = 0.5 + 2.5 / 10 = 0.75.
    // Behind a perspective camera, height is negative and the image is mirrored, so callers must
    // check the sign of z.
    return {0.5f + seen.x / (height * Aspect()), 0.5f + seen.y / height, seen.z};
}

// z must be the distance from the camera. With z = 0, a perspective camera returns its own
// position for every point.
Vector3 Camera::ViewportToWorld(Vector3 point) const {
    const float height = 2 * HalfHeight(point.z);
    const Vector3 seen((point.x - 0.5f) * height * Aspect(), (point.y - 0.5f) * height, point.z);
    return GetTransform()->Position() + GetTransform()->Rotation() * seen;
}

Vector3 Camera::ScreenToViewport(Vector3 point) const {
    return {point.x / static_cast<float>(PixelWidth()), point.y / static_cast<float>(PixelHeight()), point.z};
}
Vector3 Camera::ViewportToScreen(Vector3 point) const {
    return {point.x * static_cast<float>(PixelWidth()), point.y * static_cast<float>(PixelHeight()), point.z};
}
Vector3 Camera::WorldToScreen(Vector3 point) const { return ViewportToScreen(WorldToViewport(point)); }
Vector3 Camera::ScreenToWorld(Vector3 point) const { return ViewportToWorld(ScreenToViewport(point)); }

// The direction comes from two points one unit apart in depth, which suits both projections: the
// rays spread in perspective and are parallel in orthographic mode.
Ray Camera::ViewportRay(Vector2 point) const {
    const Vector3 from = ViewportToWorld({point, m_NearPlane});
    return {from, (ViewportToWorld({point, m_NearPlane + 1}) - from).Normalized()};
}
Ray Camera::ScreenRay(Vector2 point) const { return ViewportRay(Vector2(ScreenToViewport(point))); }

} // namespace engine
