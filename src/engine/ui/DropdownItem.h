#pragma once

#include "engine/ui/Button.h"

namespace engine {

class Label;

// An item in the open list of a drop-down.
class DropdownItem : public Button {
public:
    Ref<Label> TextLabel() const;
    void SetTextLabel(Ref<Label> label);
    // Visible on the chosen item.
    Ref<Graphic> Mark() const;
    void SetMark(Ref<Graphic> mark);

private:
    Ref<Label> m_Label;
    Ref<Graphic> m_Mark;

    DESCRIBED(DropdownItem);
};

} // namespace engine
