#include "engine/ui/ScrollView.h"

#include "engine/objects/RectTransform.h"

namespace engine {

COMPONENT(ScrollView, FIELD_AS(m_Content, "Content"), FIELD_AS(m_Viewport, "Viewport"));

namespace {

constexpr float Fits = 0.01f;

float PositionOf(float hidden, float offset, float whenFitting) {
    return hidden > Fits ? offset / hidden : whenFitting;
}

} // namespace

Ref<RectTransform> ScrollView::Content() const { return m_Content; }
void ScrollView::SetContent(Ref<RectTransform> content) { m_Content = content; }
Ref<RectTransform> ScrollView::Viewport() const { return m_Viewport ? m_Viewport : GetSceneObject()->GetRect(); }
void ScrollView::SetViewport(Ref<RectTransform> viewport) { m_Viewport = viewport; }

Rect ScrollView::ContentArea() const {
    const Rect content = m_Content->GetRect();
    const Ref<RectTransform> viewport = Viewport();
    const auto seen = [&](Vector2 corner) { return Vector2(viewport->ToLocal(m_Content->ToWorld(corner))); };
    return Rect::Between(seen(content.Min()), seen(content.Max()));
}

Vector2 ScrollView::Position() const {
    if (!m_Content) return {0, 1};
    const Rect content = ContentArea(), view = Viewport()->GetRect();
    const Vector2 hidden = content.Size() - view.Size(), offset = view.Min() - content.Min();
    return {PositionOf(hidden.x, offset.x, 0), PositionOf(hidden.y, offset.y, 1)};
}

void ScrollView::SetPosition(Vector2 position) {
    if (!m_Content) return;
    const Rect content = ContentArea(), view = Viewport()->GetRect();
    const Vector2 hidden = content.Size() - view.Size();
    const Vector2 share(hidden.x > Fits ? position.x : 0, hidden.y > Fits ? position.y : 1);
    const Vector2 corner(view.x - share.x * hidden.x, view.y - share.y * hidden.y);
    const Vector3 place = Viewport()->ToLocal(m_Content->Position());
    m_Content->SetPosition(Viewport()->ToWorld(place + Vector3(corner - content.Min())));
}

void ScrollView::OnLateUpdate() {
    if (!m_Content) return;
    const Rect area = ContentArea();
    if (area == m_LastArea) return;
    m_LastArea = area;
    OnChanged(Position());
}

} // namespace engine
