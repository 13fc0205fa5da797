#pragma once

#include "engine/fonts/TextBlock.h"
#include "engine/ui/Graphic.h"

namespace engine {

// Shows a text on a canvas:
//     m_Title->SetText("<size=150%>" + name + "</size>");
class Label : public Graphic, public TextBlock {
    DESCRIBED(Label);
};

} // namespace engine
