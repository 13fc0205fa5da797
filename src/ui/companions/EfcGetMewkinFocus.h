#pragma once

#include "core/Prelude.h"
#include "engine/objects/Component.h"

namespace engine {
class Label;
}

// Frames and names a companion or creature that has just moved to the island.
class EfcGetMewkinFocus : public Component {
public:
    void Setup(const Text& title);

private:
    Ref<Label> TextTitle;
    DESCRIBED(EfcGetMewkinFocus);
};
