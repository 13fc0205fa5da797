/*
 * Raises OnClick for pointer clicks and calls of Click while CanInteract allows it.
 */
#include "engine/ui/Button.h"

namespace engine {

COMPONENT(Button, BASE(Selectable), FIELD(OnClick));

void Button::Click() {
    if (CanInteract()) OnClick();
}

void Button::OnPointerClick(PointerEvent&) { Click(); }

} // namespace engine
