#pragma once

#include "engine/draw/Renderer.h"
#include "engine/values/Color.h"

#include <deque>

namespace engine {

// Draws a ribbon behind a moving object, facing the viewer. It starts afresh whenever it is enabled.
class TrailRenderer : public Renderer {
public:
    // How long each position stays part of the ribbon.
    void SetSeconds(float seconds) { m_Seconds = seconds; }
    // The start of the ribbon is at the object.
    void SetStartColor(Color color) { m_StartColor = color; }
    void SetEndColor(Color color) { m_EndColor = color; }
    void SetEndWidth(float width) { m_EndWidth = width; }

    // Call this after a jump that must not leave a ribbon.
    void Clear() { m_Points.clear(); }

    void OnEnable() override { Clear(); }
    void OnLateUpdate() override;
    Bounds GetBounds() const override;
    void Draw(DrawList& list) override;

private:
    struct Point {
        Vector3 At;
        float Age;
    };

    float m_Seconds = 0.5f;
    Color m_StartColor = Color::White;
    Color m_EndColor = Color(1, 1, 1, 0);
    float m_StartWidth = 1;
    float m_EndWidth = 0;
    std::deque<Point> m_Points; // newest first

    DESCRIBED(TrailRenderer);
};

} // namespace engine
