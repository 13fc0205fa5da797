#pragma once

#include "engine/async/UiEvent.h"
#include "engine/ui/Selectable.h"

namespace engine {

class ToggleGroup;

// A button that stays on until it is pressed again.
class Toggle : public Selectable, public ClickHandler {
public:
    // Raised inside the setter, and only when the value really changes.
    UiEvent<bool> OnChanged;

    bool IsChecked() const { return m_Checked; }
    void SetChecked(bool checked);
    // Without the event, and without regard to its group.
    void SetCheckedQuietly(bool checked);

    Ref<ToggleGroup> Group() const;
    void SetGroup(Ref<ToggleGroup> group);
    // Shows only while it is checked.
    Ref<Graphic> Mark() const;
    void SetMark(Ref<Graphic> mark);

    void OnPointerClick(PointerEvent& event) override;
    void OnEnable() override;

private:
    void ShowMark();

    bool m_Checked = false;
    Ref<ToggleGroup> m_Group;
    Ref<Graphic> m_Mark;

    DESCRIBED(Toggle);
};

} // namespace engine
