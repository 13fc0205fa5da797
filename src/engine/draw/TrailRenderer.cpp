/*
 * Records where the object was and draws a ribbon through these points. OnLateUpdate adds the
 * newest point at the front and removes expired ones from the back, where the oldest are. Draw and
 * GetBounds read this list, whose points are in world space.
 */
#include "engine/draw/TrailRenderer.h"

#include "engine/draw/Camera.h"
#include "engine/draw/DrawList.h"
#include "engine/frame/Time.h"
#include "engine/objects/Transform.h"

namespace engine {

COMPONENT(TrailRenderer, BASE(Renderer), FIELD_AS(m_Seconds, "Seconds"), FIELD_AS(m_StartColor, "StartColor"),
          FIELD_AS(m_EndColor, "EndColor"), FIELD_AS(m_StartWidth, "StartWidth"), FIELD_AS(m_EndWidth, "EndWidth"));

void TrailRenderer::OnLateUpdate() {
    for (Point& point : m_Points) point.Age += Time::Delta();
    while (!m_Points.empty() && m_Points.back().Age >= m_Seconds) m_Points.pop_back();
    const Vector3 now = GetTransform()->Position();
    // While the object rests, its current position doesn't age.
    if (!m_Points.empty() && Same(m_Points.front().At, now)) m_Points.front().Age = 0;
    else m_Points.push_front({now, 0});
}

Bounds TrailRenderer::GetBounds() const {
    Bounds all = Drawable::GetBounds();
    for (const Point& point : m_Points) all.Include(point.At);
    // The points lie on the middle line, so half of the larger width is added around them.
    all.extents += Vector3::All(std::max(m_StartWidth, m_EndWidth) / 2);
    return all;
}

void TrailRenderer::Draw(DrawList& list) {
    const Ref<Camera> eye = Camera::Drawing();
    // A single point has no direction, and the division for its place along the ribbon would be by
    // 0.
    if (m_Points.size() < 2 || !eye) return;
    const Vector3 view = eye->GetTransform()->Forward();

    std::vector<Vertex> corners;
    Vertex before[2];
    for (size_t i = 0; i < m_Points.size(); ++i) {
        // The ribbon gets narrower towards its end, even while it is still short.
        const float along = static_cast<float>(i) / static_cast<float>(m_Points.size() - 1);
        // The direction comes from both neighbours, or at an end from the only one, so that the
        // ribbon turns gradually at a bend.
        const Vector3 way = m_Points[i > 0 ? i - 1 : 0].At - m_Points[std::min(i + 1, m_Points.size() - 1)].At;
        // At right angles to the way and the view, so that the ribbon faces the camera. With
        // widths from 1 to 0, the middle of the trail extends 0.25 to each side.
        const Vector3 side = Cross(way, view).Normalized() * ((m_StartWidth + (m_EndWidth - m_StartWidth) * along) / 2);
        const Color32 tint = Lerp(m_StartColor, m_EndColor, along);
        const Vertex now[2] = {{m_Points[i].At - side, {along, 0}, tint}, {m_Points[i].At + side, {along, 1}, tint}};
        // Each quad starts with the last two corners, so there are no gaps; three points give two
        // quads.
        if (i > 0) corners.insert(corners.end(), {before[0], before[1], now[1], now[0]});
        std::copy(now, now + 2, before);
    }
    const Shared<Material> look = SharedMaterial();
    // The corners are already in world space, so the object's own matrix must not apply.
    list.SetPlace(Matrix4::Identity);
    list.SetOwnValues(OwnValues().Get());
    list.AddQuads({nullptr, look.Get()}, corners.data(), corners.size() / 4);
}

} // namespace engine
