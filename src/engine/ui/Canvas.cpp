#include "engine/ui/Canvas.h"

#include "engine/draw/Camera.h"

namespace engine {

COMPONENT(Canvas, FIELD_AS(m_Mode, "Mode"), FIELD_AS(m_Camera, "Camera"), FIELD_AS(m_SortingOrder, "SortingOrder"),
          FIELD_AS(m_HasOwnOrder, "HasOwnOrder"));

Ref<Camera> Canvas::GetCamera() const { return m_Camera; }
void Canvas::SetCamera(Ref<Camera> camera) { m_Camera = camera; }

Ref<Canvas> Canvas::Root() const { return GetSceneObject()->GetComponents<Canvas>(Search::Above, true).Last(); }

} // namespace engine
