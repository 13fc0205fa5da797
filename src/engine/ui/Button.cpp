#include "engine/ui/Button.h"

namespace engine {

COMPONENT(Button, BASE(Selectable));

void Button::Click() {
    if (CanInteract()) OnClick();
}

} // namespace engine
