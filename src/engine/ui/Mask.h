#pragma once

#include "engine/objects/Component.h"

namespace engine {

class DrawList;

// What lies below its object shows, and takes taps, only within the graphic on it; without a graphic within the
// rectangle.
class Mask : public Component {
public:
    static constexpr uint8_t Roles = IsCanvasPart;

    // Whether the graphic itself shows too.
    void SetShowsShape(bool shows) { m_ShowsShape = shows; }

    // For what shows beyond it: a mere clip would have nothing there.
    void KeepShape() { m_KeepsShape = true; }

    // For the canvas: what is drawn in between is masked.
    void Begin(DrawList& list, float opacity);
    void End(DrawList& list);

private:
    bool m_ShowsShape = true, m_KeepsShape = false;
    bool m_IsClip = false; // the mask that has begun

    DESCRIBED(Mask);
};

} // namespace engine
