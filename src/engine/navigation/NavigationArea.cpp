/*
 * Stores a named size and, on each call, turns it into a box in world space around the object's
 * origin.
 */
#include "engine/navigation/NavigationArea.h"

#include "engine/objects/Transform.h"

namespace engine {

COMPONENT(NavigationArea, FIELD_AS(m_Area, "Area"), FIELD_AS(m_Size, "Size"));

void NavigationArea::Set(Text area, Vector3 size) {
    m_Area = std::move(area);
    m_Size = size;
}

Bounds NavigationArea::Box() const { return Bounds::OfSize({}, m_Size).Placed(GetTransform()->LocalToWorld()); }

} // namespace engine
