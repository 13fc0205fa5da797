/*
 * Keeps a value and a size between 0 and 1 and places the handle to show both.
 */
#include "engine/ui/ScrollBar.h"

#include "engine/objects/RectTransform.h"
#include "engine/values/Numbers.h"

namespace engine {

COMPONENT(ScrollBar, BASE(SlideWidget), FIELD_AS(m_Value, "Value"), FIELD_AS(m_Size, "Size"), FIELD(OnChanged));

void ScrollBar::SetValue(float value) {
    const float before = m_Value;
    SetValueQuietly(value);
    if (m_Value != before) OnChanged(m_Value);
}

void ScrollBar::SetValueQuietly(float value) {
    m_Value = Clamp01(value);
    ShowValue();
}

void ScrollBar::SetSize(float size) {
    m_Size = Clamp01(size);
    ShowValue();
}

void ScrollBar::ShowValue() {
    // The handle must stay on the track at value 1: with size 0.2, its start runs from 0 to 0.8.
    const float start = m_Value * (1 - m_Size);
    if (const Ref<RectTransform> handle = Handle()) Span(*handle, start, start + m_Size);
}

} // namespace engine
