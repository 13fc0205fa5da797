/*
 * Maps a number between a minimum and a maximum to the share that SlideWidget works with, and
 * back. A drag ends in SetValue like a call from code, which fits the value, moves the parts and
 * then raises OnChanged.
 */
#include "engine/ui/Slider.h"

#include "engine/objects/RectTransform.h"
#include "engine/values/Numbers.h"

namespace engine {

COMPONENT(Slider, BASE(SlideWidget), FIELD_AS(m_Value, "Value"), FIELD_AS(m_Min, "Min"), FIELD_AS(m_Max, "Max"),
          FIELD_AS(m_IsWhole, "IsWhole"), FIELD_AS(m_Fill, "Fill"), FIELD(OnChanged));

float Slider::Fit(float value) const {
    value = Clamp(value, m_Min, m_Max);
    return m_IsWhole ? std::round(value) : value;
}

void Slider::SetValue(float value) {
    const float before = m_Value;
    SetValueQuietly(value);
    if (m_Value != before) OnChanged(m_Value);
}

void Slider::SetValueQuietly(float value) {
    m_Value = Fit(value);
    ShowValue();
}

void Slider::SetRange(float min, float max) {
    m_Min = min;
    m_Max = max;
    // Fits the old value to the new range, which raises OnChanged if that moves it.
    SetValue(m_Value);
}

void Slider::SetWhole(bool whole) {
    m_IsWhole = whole;
    SetValue(m_Value);
}

void Slider::SlideTo(float share) { SetValue(m_Min + (m_Max - m_Min) * share); }

void Slider::ShowValue() {
    // An empty range shows 0 instead of dividing by zero. A value of 15 between 10 and 20 gives
    // 0.5.
    const float share = m_Max > m_Min ? (m_Value - m_Min) / (m_Max - m_Min) : 0;
    if (m_Fill) Span(*m_Fill, 0, share);
    if (const Ref<RectTransform> handle = Handle()) Span(*handle, share, share);
}

} // namespace engine
