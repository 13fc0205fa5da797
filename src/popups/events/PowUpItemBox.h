#pragma once

#include "core/Prelude.h"
#include "engine/objects/Component.h"

namespace engine {
class Image;
}

// The boosters with which a stage begins at one level of the power-up challenge.
class PowUpItemBox : public Component {
public:
    // Empty below 1. What the event has no level for changes nothing.
    void SetItemBox(int32_t level);

private:
    List<Ref<Image>> Items;
    DESCRIBED(PowUpItemBox);
};
