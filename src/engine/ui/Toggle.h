#pragma once

#include "engine/async/UiEvent.h"
#include "engine/ui/Selectable.h"

namespace engine {

class ToggleGroup;

// A button that stays pressed until it is pressed again.
class Toggle : public Selectable, public ClickHandler {
public:
    // Raised inside the setter, and only if the value really changes.
    UiEvent<bool> OnChanged;

    bool IsChecked() const { return m_Checked; }
    void SetChecked(bool checked);
    // Changes the value without the event, and without affecting the group.
    void SetCheckedQuietly(bool checked);

    Ref<ToggleGroup> Group() const;
    void SetGroup(Ref<ToggleGroup> group);
    // Visible only while the toggle is checked.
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
