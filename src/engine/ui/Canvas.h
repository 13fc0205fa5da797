#pragma once

#include "engine/draw/Drawable.h"
#include "engine/ui/PaintOrder.h"
#include "engine/values/Ray.h"

namespace engine {

class RectTransform;

ENUM(CanvasMode, uint8_t, Overlay, Camera, World);

// Shows the graphics below its object: over everything, before a camera, or as a part of the scene. One that fills the
// screen is 1920 units wide and as high as the screen's shape gives; it writes its own place and scale in each frame.
// An overlay lies in the world with one unit a pixel, and the lower left corner of the screen at 0, 0.
class Canvas : public Drawable {
public:
    static constexpr uint8_t Roles = IsCanvasPart;
    static constexpr float ScreenWidth = 1920;

    CanvasMode Mode() const { return m_Mode; }
    void SetMode(CanvasMode mode);
    // Without one it lies over everything.
    Ref<Camera> GetCamera() const;
    void SetCamera(Ref<Camera> camera);
    // How far before the camera it stands.
    float PlaneDistance() const { return m_PlaneDistance; }
    void SetPlaneDistance(float distance) { m_PlaneDistance = distance; }

    // One inside another follows it unless it has a sorting order of its own.
    bool HasOwnOrder() const { return m_HasOwnOrder; }
    void SetOwnOrder(bool own);
    // Whether taps can hit what it shows.
    bool TakesTaps() const { return m_TakesTaps; }
    void SetTakesTaps(bool takes) { m_TakesTaps = takes; }

    // The outermost canvas that it lies in, or itself.
    Ref<Canvas> Root() const;

    // A point of the screen as one of the canvas, or of a rectangle on it, and back. What stands in the scene gets its
    // mark on a canvas through two cameras:
    //     mark->SetLocalPosition(canvas->FromScreen(sceneCamera->WorldToScreen(place), mark->Parent()));
    Vector2 FromScreen(Vector2 point, Ref<Transform> inside = {}) const;
    Vector2 ToScreen(Vector3 worldPoint) const;

    // The foremost graphic of all canvases that takes taps at this point of the screen, or none.
    static Ref<Graphic> Hit(Vector2 point);

    bool ShowsIn(const Camera* camera) const override;
    Bounds GetBounds() const override;
    void Draw(DrawList& list) override;

    // For the frame loop.
    static void FitAll();

    void OnEnable() override;
    void OnDisable() override;

private:
    Ref<Canvas> Outer() const;
    bool IsOverlay() const;
    // From the viewer through a point of the screen.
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
