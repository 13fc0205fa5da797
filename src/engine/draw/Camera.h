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

// What a camera fills its picture with before it draws.
ENUM(CameraClearing, uint8_t, Sky, Color, DepthOnly, Nothing);

// Looks along its object's z axis.
class Camera : public Component {
public:
    Camera();
    ~Camera() override;
    // Those that draw in every frame: into textures first, then by depth.
    static List<Ref<Camera>> InOrder();

    bool IsOrthographic() const { return m_Orthographic; }
    void SetOrthographic(bool orthographic) { m_Orthographic = orthographic; }
    // Half the height of what an orthographic camera sees.
    float OrthographicSize() const { return m_OrthographicSize; }
    void SetOrthographicSize(float size) { m_OrthographicSize = size; }
    // From the lower to the upper edge, in degrees.
    float FieldOfView() const { return m_FieldOfView; }
    void SetFieldOfView(float degrees) { m_FieldOfView = degrees; }
    float NearPlane() const { return m_NearPlane; }
    void SetNearPlane(float distance) { m_NearPlane = distance; }
    float FarPlane() const { return m_FarPlane; }
    void SetFarPlane(float distance) { m_FarPlane = distance; }

    // The layers it draws, one bit each.
    uint32_t LayerMask() const { return m_LayerMask; }
    void SetLayerMask(uint32_t mask) { m_LayerMask = mask; }
    // Cameras of lower depth draw first.
    float Depth() const { return m_Depth; }
    void SetDepth(float depth) { m_Depth = depth; }
    CameraClearing Clearing() const { return m_Clearing; }
    void SetClearing(CameraClearing clearing) { m_Clearing = clearing; }
    const Color& Background() const { return m_Background; }
    void SetBackground(Color color) { m_Background = color; }

    // Where it draws to; none is the screen.
    const Shared<RenderTexture>& Target() const { return m_Target; }
    void SetTarget(Shared<RenderTexture> target) { m_Target = std::move(target); }
    // The colour of the hour, over all solid things that it sees.
    const Color& Daylight() const { return m_Daylight; }
    void SetDaylight(Color color) { m_Daylight = color; }
    // A picture that fills the target once the camera has drawn, or none.
    const Shared<RenderTexture>& FinalPicture() const { return m_FinalPicture; }
    void SetFinalPicture(Shared<RenderTexture> picture) { m_FinalPicture = std::move(picture); }
    // Whether it keeps the picture of what stands still while it rests. That saves most of the work where many bodies
    // stand around a few that move; winds and waves go on a little less smoothly.
    bool KeepsStill() const { return m_KeepsStill; }
    void SetKeepsStill(bool keeps) { m_KeepsStill = keeps; }
    StillPicture& GetStillPicture();
    int PixelWidth() const;
    int PixelHeight() const;
    float Aspect() const; // width by height

    // Draws at once what it sees, besides what it draws in every frame. It does nothing while its object is inactive.
    void DrawNow();
    // The one that is drawing, for those who are about to be drawn.
    static Ref<Camera> Drawing();
    // From the world to its picture, whose edges lie at -1 and 1.
    Matrix4 View() const;

    // All settings of the other one but its final picture.
    void CopyFrom(const Camera& other);

    // x and y of a screen point are pixels, those of a viewport point go from 0 to 1; both begin at the lower left.
    // z is the distance from the camera along its view.
    Vector3 WorldToViewport(Vector3 point) const;
    Vector3 WorldToScreen(Vector3 point) const;
    Vector3 ViewportToWorld(Vector3 point) const;
    Vector3 ScreenToWorld(Vector3 point) const;
    Vector3 ScreenToViewport(Vector3 point) const;
    Vector3 ViewportToScreen(Vector3 point) const;
    // From the near plane into the scene.
    Ray ViewportRay(Vector2 point) const;
    Ray ScreenRay(Vector2 point) const;

private:
    // Half the height that it sees at this distance.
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
