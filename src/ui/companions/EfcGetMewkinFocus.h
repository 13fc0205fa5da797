#pragma once

#include "core/Prelude.h"
#include "engine/objects/Component.h"

namespace engine {
class Label;
}

// Frames a companion or a creature that has come to live on the island, and names it.
class EfcGetMewkinFocus : public Component {
public:
    void Setup(const Text& title);

private:
    Ref<Label> TextTitle;
    DESCRIBED(EfcGetMewkinFocus);
};
