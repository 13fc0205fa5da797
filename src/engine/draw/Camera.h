#pragma once

#include "engine/objects/Component.h"
#include "engine/values/Color.h"
#include "engine/values/Matrix4.h"
#include "engine/values/Ray.h"
#include "engine/values/Shared.h"

#include <memory>

namespace engine {

class RenderTexture;
class StillPicture;

// How a camera clears its image before it draws.
ENUM(CameraClearing, uint8_t, Sky, Color, DepthOnly, Nothing);

// Draws the scene along the z axis of its object.
class Camera : public Component {
public:
    Camera();
    ~Camera() override;
    // Returns the cameras that draw in every frame, in drawing order: those with a target texture first, then by depth.
    static List<Ref<Camera>> InOrder();

    bool IsOrthographic() const { return m_Orthographic; }
    void SetOrthographic(bool orthographic) { m_Orthographic = orthographic; }
    // Half the height of the visible area of an orthographic camera.
    float OrthographicSize() const { return m_OrthographicSize; }
    void SetOrthographicSize(float size) { m_OrthographicSize = size; }
    // The vertical angle in degrees.
    float FieldOfView() const { return m_FieldOfView; }
    void SetFieldOfView(float degrees) { m_FieldOfView = degrees; }
    float NearPlane() const { return m_NearPlane; }
    void SetNearPlane(float distance) { m_NearPlane = distance; }
    float FarPlane() const { return m_FarPlane; }
    void SetFarPlane(float distance) { m_FarPlane = distance; }

    // The layers that it draws, a bit for each.
    uint32_t LayerMask() const { return m_LayerMask; }
    void SetLayerMask(uint32_t mask) { m_LayerMask = mask; }
    // Cameras with a lower depth draw first.
    float Depth() const { return m_Depth; }
    void SetDepth(float depth) { m_Depth = depth; }
    CameraClearing Clearing() const { return m_Clearing; }
    void SetClearing(CameraClearing clearing) { m_Clearing = clearing; }
    const Color& Background() const { return m_Background; }
    void SetBackground(Color color) { m_Background = color; }

    // The texture that it draws into; null is the screen.
    const Shared<RenderTexture>& Target() const { return m_Target; }
    void SetTarget(Shared<RenderTexture> target) { m_Target = std::move(target); }
    // The colour of the time of day, which tints all solid objects.
    const Color& Daylight() const { return m_Daylight; }
    void SetDaylight(Color color) { m_Daylight = color; }
    // An image that is drawn over the whole target after the scene, or null.
    const Shared<RenderTexture>& FinalPicture() const { return m_FinalPicture; }
    void SetFinalPicture(Shared<RenderTexture> picture) { m_FinalPicture = std::move(picture); }
    // Whether the camera caches the image of static objects while it doesn't move. That saves most of the work if only
    // a few objects move; wind and waves are animated less smoothly then.
    bool KeepsStill() const { return m_KeepsStill; }
    void SetKeepsStill(bool keeps) { m_KeepsStill = keeps; }
    StillPicture& GetStillPicture();
    int PixelWidth() const;
    int PixelHeight() const;
    float Aspect() const; // width divided by height

    // Draws the scene immediately, in addition to the regular frames. Does nothing while its object is inactive.
    void DrawNow();
    // The camera that is currently drawing, or null.
    static Ref<Camera> Drawing();
    // The matrix from the world to the image, whose edges are at -1 and 1.
    Matrix4 View() const;

    // Copies all settings but the daylight, the final picture and KeepsStill.
    void CopyFrom(const Camera& other);

    // Screen points are in pixels, viewport points from 0 to 1, both from the lower left. z is the distance from the
    // camera along its viewing direction.
    Vector3 WorldToViewport(Vector3 point) const;
    Vector3 WorldToScreen(Vector3 point) const;
    Vector3 ViewportToWorld(Vector3 point) const;
    Vector3 ScreenToWorld(Vector3 point) const;
    Vector3 ScreenToViewport(Vector3 point) const;
    Vector3 ViewportToScreen(Vector3 point) const;
    // Returns a ray from the near plane into the scene.
    Ray ViewportRay(Vector2 point) const;
    Ray ScreenRay(Vector2 point) const;

private:
    // Returns half the height of the visible area at this distance.
    float HalfHeight(float distance) const;

    bool m_Orthographic = false;
    CameraClearing m_Clearing = CameraClearing::Sky;
    float m_OrthographicSize = 5;
    float m_FieldOfView = 60;
    float m_NearPlane = 0.3f;
    float m_FarPlane = 1000;
    uint32_t m_LayerMask = ~0u;
    float m_Depth = 0;
    Color m_Background = Color::Black;
    Color m_Daylight = Color::White;
    Shared<RenderTexture> m_Target;
    Shared<RenderTexture> m_FinalPicture;
    bool m_KeepsStill = false;
    std::unique_ptr<StillPicture> m_StillPicture;

    DESCRIBED(Camera);
};

} // namespace engine
