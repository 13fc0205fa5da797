#include "engine/ui/Label.h"

#include "engine/draw/Material.h"

namespace engine {

COMPONENT(Label, BASE(Graphic), BASE(TextBlock));

} // namespace engine
