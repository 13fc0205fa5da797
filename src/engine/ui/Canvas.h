#pragma once

#include "engine/draw/Drawable.h"
#include "engine/ui/PaintOrder.h"
#include "engine/values/Ray.h"

namespace engine {

class RectTransform;

ENUM(CanvasMode, uint8_t, Overlay, Camera, World);

// Shows the graphics below its object: on top of everything, in front of a camera, or as a part of the 3D scene. A
// canvas that fills the screen is 1920 units wide, and its height follows from the shape of the screen; it sets its own
// position and scale in each frame. In the world, an overlay has one unit per pixel, with the lower left corner of
// the screen at 0, 0.
class Canvas : public Drawable {
public:
    static constexpr uint8_t Roles = IsCanvasPart;
    static constexpr float ScreenWidth = 1920;

    CanvasMode Mode() const { return m_Mode; }
    void SetMode(CanvasMode mode);
    // If null, the canvas is on top of everything.
    Ref<Camera> GetCamera() const;
    void SetCamera(Ref<Camera> camera);
    // The distance from the camera.
    float PlaneDistance() const { return m_PlaneDistance; }
    void SetPlaneDistance(float distance) { m_PlaneDistance = distance; }

    // A canvas inside of another one follows it, unless it has its own sorting order.
    bool HasOwnOrder() const { return m_HasOwnOrder; }
    void SetOwnOrder(bool own);
    // Whether taps can hit its graphics.
    bool TakesTaps() const { return m_TakesTaps; }
    void SetTakesTaps(bool takes) { m_TakesTaps = takes; }

    // Returns the outermost canvas that contains this one, or this one.
    Ref<Canvas> Root() const;

    // Converts a point of the screen to the coordinates of the canvas, or of a rectangle on it. To place a marker for
    // an object of the 3D scene, use both cameras:
    //     mark->SetLocalPosition(canvas->FromScreen(sceneCamera->WorldToScreen(place), mark->Parent()));
    Vector2 FromScreen(Vector2 point, Ref<Transform> inside = {}) const;
    // Converts a point of the world to the screen.
    Vector2 ToScreen(Vector3 worldPoint) const;

    // Returns the foremost graphic, of all canvases, that takes taps at this point of the screen, or null.
    static Ref<Graphic> Hit(Vector2 point);

    bool ShowsIn(const Camera* camera) const override;
    Bounds GetBounds() const override;
    void Draw(DrawList& list) override;

    // Called by the frame loop.
    static void FitAll();

    void OnEnable() override;
    void OnDisable() override;

private:
    Ref<Canvas> Outer() const;
    bool IsOverlay() const;
    // Returns the ray from the viewer through a point of the screen.
    Ray ScreenRay(Vector2 point) const;
    void Fit();
    bool IsBefore(const Canvas& other) const;

    CanvasMode m_Mode = CanvasMode::Overlay;
    bool m_HasOwnOrder = false;
    bool m_TakesTaps = true;
    float m_PlaneDistance = 100;
    Ref<Camera> m_Camera;
    PaintOrder m_Order;

    DESCRIBED(Canvas);
};

} // namespace engine
