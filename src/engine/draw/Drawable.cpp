#include "engine/draw/Drawable.h"

#include "engine/draw/Camera.h"
#include "engine/objects/Transform.h"

namespace engine {

DESCRIBE(Drawable, FIELD_AS(m_SortingLayer, "SortingLayer"), FIELD_AS(m_SortingOrder, "SortingOrder"));

bool Drawable::ShowsIn(const Camera* camera) const {
    return camera && camera->LayerMask() >> GetSceneObject()->Layer() & 1;
}

Bounds Drawable::GetBounds() const { return {GetTransform()->Position(), {}}; }

} // namespace engine
