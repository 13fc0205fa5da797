#pragma once

#include "core/Prelude.h"
#include "engine/objects/Component.h"

namespace engine {
class Image;
}

// Shows the boosters that the player starts a stage with at one level of the power-up challenge.
class PowUpItemBox : public Component {
public:
    // Shows nothing for levels below 1. Levels above the event's highest are ignored.
    void SetItemBox(int32_t level);

private:
    List<Ref<Image>> Items;
    DESCRIBED(PowUpItemBox);
};
