#pragma once

#include "engine/async/UiEvent.h"
#include "engine/ui/SlideWidget.h"

namespace engine {

// Shows which part of something long is in sight, and moves it.
class ScrollBar : public SlideWidget {
public:
    // Raised inside the setter, and only when the value really changes.
    UiEvent<float> OnChanged;

    // How far the part in sight has come, 0 to 1.
    float Value() const { return m_Value; }
    void SetValue(float value);
    void SetValueQuietly(float value);
    // The share that is in sight.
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
