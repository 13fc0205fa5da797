#include "engine/ui/Label.h"

namespace engine {

COMPONENT(Label, BASE(Graphic), FIELD_AS(m_Text, "Text"));

} // namespace engine
