#pragma once

#include "engine/ui/Graphic.h"

namespace engine {

class TextField;

// The caret and the selection of an open text field.
class TextMarks : public Graphic {
public:
    void SetField(Ref<TextField> field);
    // The caret shows at once, and then comes and goes.
    void Wake();
    void Draw(DrawList& list) override;

private:
    Ref<TextField> m_Field;
    double m_Woken = 0;
};

} // namespace engine
