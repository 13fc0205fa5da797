#pragma once

#include "engine/async/UiEvent.h"
#include "engine/ui/SlideWidget.h"

namespace engine {

// A slider for a number.
class Slider : public SlideWidget {
public:
    // Raised inside the setter, and only if the value really changes.
    UiEvent<float> OnChanged;

    float Value() const { return m_Value; }
    void SetValue(float value);
    void SetValueQuietly(float value);
    float Min() const { return m_Min; }
    float Max() const { return m_Max; }
    void SetRange(float min, float max);
    void SetWhole(bool whole);

protected:
    void SlideTo(float share) override;
    void ShowValue() override;

private:
    float Fit(float value) const;

    float m_Value = 0;
    float m_Min = 0;
    float m_Max = 1;
    bool m_IsWhole = false;
    Ref<RectTransform> m_Fill;

    DESCRIBED(Slider);
};

} // namespace engine
