#pragma once

#include "engine/objects/Component.h"

namespace engine {

// Base of all that the player can press.
class Selectable : public Component {
public:
    // Its own flag.
    bool Interactable() const { return m_Interactable; }
    void SetInteractable(bool interactable) { m_Interactable = interactable; }
    // Its own flag and those of all groups above, while it is on.
    bool CanInteract() const;

private:
    bool m_Interactable = true;

    DESCRIBED(Selectable);
};

} // namespace engine
