#pragma once

#include "engine/objects/Component.h"

namespace engine {

class Camera;

ENUM(CanvasMode, uint8_t, Overlay, Camera, World);

// Shows the graphics below its object: over everything, before a camera, or as a part of the scene.
class Canvas : public Component {
public:
    CanvasMode Mode() const { return m_Mode; }
    void SetMode(CanvasMode mode) { m_Mode = mode; }
    Ref<Camera> GetCamera() const;
    void SetCamera(Ref<Camera> camera);

    // Canvases of a higher order lie in front. One inside another follows it unless it has an order of its own.
    int SortingOrder() const { return m_SortingOrder; }
    void SetSortingOrder(int order) { m_SortingOrder = order; }
    bool HasOwnOrder() const { return m_HasOwnOrder; }
    void SetOwnOrder(bool own) { m_HasOwnOrder = own; }

    // The outermost canvas that it lies in, or itself.
    Ref<Canvas> Root() const;

private:
    CanvasMode m_Mode = CanvasMode::Overlay;
    bool m_HasOwnOrder = false;
    int m_SortingOrder = 0;
    Ref<Camera> m_Camera;

    DESCRIBED(Canvas);
};

} // namespace engine
