#pragma once

#include "engine/ui/Graphic.h"

namespace engine {

class TextField;

// Draws the caret and the selection of a text field.
class TextMarks : public Graphic {
public:
    void SetField(Ref<TextField> field);
    // Shows the caret, and restarts its blinking.
    void Wake();
    void Draw(DrawList& list) override;

private:
    Ref<TextField> m_Field;
    double m_Woken = 0;
};

} // namespace engine
