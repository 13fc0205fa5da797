#pragma once

#include "engine/ui/Graphic.h"

namespace engine {

// Shows a text.
class Label : public Graphic {
public:
    const Text& GetText() const { return m_Text; }
    void SetText(Text text) { m_Text = std::move(text); }

private:
    Text m_Text;

    DESCRIBED(Label);
};

} // namespace engine
