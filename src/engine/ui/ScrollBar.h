#pragma once

#include "engine/async/UiEvent.h"
#include "engine/ui/SlideWidget.h"

namespace engine {

// Shows which part of a long content is visible, and scrolls it.
class ScrollBar : public SlideWidget {
public:
    // Raised inside the setter, and only if the value really changes.
    UiEvent<float> OnChanged;

    // The position of the visible part, 0 to 1.
    float Value() const { return m_Value; }
    void SetValue(float value);
    void SetValueQuietly(float value);
    // Sets the visible share of the content.
    void SetSize(float size);

protected:
    void SlideTo(float share) override { SetValue(share); }
    void ShowValue() override;

private:
    float m_Value = 0;
    float m_Size = 0.2f;

    DESCRIBED(ScrollBar);
};

} // namespace engine
