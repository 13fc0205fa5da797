/*
 * Sets a rectangle to its preferred size, one axis per call, and only on the axes that are
 * switched on.
 */
#include "engine/ui/SizeFitter.h"

#include "engine/ui/Layout.h"

namespace engine {

COMPONENT(SizeFitter, FIELD_AS(m_FitsWidth, "FitsWidth"), FIELD_AS(m_FitsHeight, "FitsHeight"));

void SizeFitter::SetFits(bool width, bool height) {
    m_FitsWidth = width;
    m_FitsHeight = height;
    MeasureChanged();
}

void SizeFitter::FitOwnSize(Axis axis) {
    RectTransform& rect = *GetTransform()->AsRect();
    const float size = Layout::Measure(rect, axis).Preferred;
    // The other side is passed back unchanged, since SetSize takes both.
    if (axis == Axis::Horizontal && m_FitsWidth) rect.SetSize({size, rect.Size().y});
    if (axis == Axis::Vertical && m_FitsHeight) rect.SetSize({rect.Size().x, size});
}

} // namespace engine
