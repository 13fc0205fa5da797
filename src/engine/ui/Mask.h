#pragma once

#include "engine/objects/Component.h"

namespace engine {

class DrawList;

// Clips everything below its object to the shape of the graphic on the object, or to its rectangle if there is none.
// Taps are always clipped to the rectangle.
class Mask : public Component {
public:
    static constexpr uint8_t Roles = IsCanvasPart;

    // Whether the graphic itself is drawn.
    void SetShowsShape(bool shows) { m_ShowsShape = shows; }

    // Forces a real mask in place of a clip, for content that is drawn outside of the shape.
    void KeepShape() { m_KeepsShape = true; }

    // Called by the canvas: everything that is drawn between Begin and End is masked.
    void Begin(DrawList& list, float opacity);
    void End(DrawList& list);

private:
    bool m_ShowsShape = true, m_KeepsShape = false;
    bool m_IsClip = false; // whether the current mask is a clip

    DESCRIBED(Mask);
};

} // namespace engine
