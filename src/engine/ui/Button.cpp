#include "engine/ui/Button.h"

namespace engine {

void Button::Click() {
    if (CanInteract()) OnClick();
}

} // namespace engine
