#pragma once

#include "engine/draw/Renderer.h"
#include "engine/values/Color.h"

#include <deque>

namespace engine {

// A ribbon behind an object that moves, turned to the viewer. It begins anew whenever it is switched on.
class TrailRenderer : public Renderer {
public:
    // How long a place keeps its ribbon.
    void SetSeconds(float seconds) { m_Seconds = seconds; }
    // The start is at the object.
    void SetStartColor(Color color) { m_StartColor = color; }
    void SetEndColor(Color color) { m_EndColor = color; }
    void SetEndWidth(float width) { m_EndWidth = width; }

    // After a leap that shall leave no trace.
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
    std::deque<Point> m_Points; // the newest first, where the object is

    DESCRIBED(TrailRenderer);
};

} // namespace engine
