#pragma once

#include "engine/ui/Button.h"

namespace engine {

class Label;

// One line in the open list of a drop-down.
class DropdownItem : public Button {
public:
    Ref<Label> TextLabel() const;
    void SetTextLabel(Ref<Label> label);
    // Shows on the chosen one.
    Ref<Graphic> Mark() const;
    void SetMark(Ref<Graphic> mark);

private:
    Ref<Label> m_Label;
    Ref<Graphic> m_Mark;

    DESCRIBED(DropdownItem);
};

} // namespace engine
